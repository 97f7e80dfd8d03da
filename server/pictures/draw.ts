/** The colours of one picture: of its background and of its objects. */
export interface Palette {
  ground: string
  halo: string
  floor: string
  /** A text colour that is readable on `ground`. */
  text: string
  main: string
  second: string
  accent: string
  paper: string
  ink: string
  leaf: string
  wood: string
}

export const brand = {
  berry: '#a3195b',
  apricot: '#ffb36b',
  cream: '#fbf6f3',
  ink: '#2a1726',
  teal: '#1b7f79',
  leaf: '#5a9e4b',
  sky: '#5aa7d6',
  midnight: '#16131f',
  gold: '#d6b36a',
}

const { berry, apricot, cream, ink, teal, leaf, sky, midnight, gold } = brand
const daylight = { text: ink, paper: '#fffaf6', ink, leaf, wood: '#e0a066' }

export const looks = {
  rose: { ...daylight, ground: '#fbe1e6', halo: '#f6c2cf', floor: '#eda6b9', main: berry, second: apricot, accent: teal },
  mint: { ...daylight, ground: '#dcefec', halo: '#b2dbd6', floor: '#8ac7c0', main: teal, second: apricot, accent: berry },
  apricot: { ...daylight, ground: apricot, halo: '#ffcb98', floor: '#f59b4c', main: berry, second: cream, accent: teal, wood: '#c97a3d' },
  sky: { ...daylight, ground: '#e0f0f9', halo: '#b7dbf0', floor: '#8cc3e4', main: '#24628f', second: apricot, accent: berry },
  berry: {
    ...daylight,
    ground: berry,
    halo: '#bb3e78',
    floor: '#84124a',
    text: cream,
    main: apricot,
    second: '#f7c9d6',
    accent: sky,
    leaf: '#8cc47d',
  },
  sand: { ...daylight, ground: '#f8ebe2', halo: '#f5d6c2', floor: '#ebbd9f', main: teal, second: berry, accent: apricot },
  meadow: { ...daylight, ground: '#e8f2e0', halo: '#c9e3bc', floor: '#a6d094', main: '#3f7a33', second: apricot, accent: berry },
  lagoon: {
    ...daylight,
    ground: teal,
    halo: '#3b9992',
    floor: '#125e59',
    text: cream,
    main: apricot,
    second: cream,
    accent: berry,
    leaf: '#9ccf8c',
  },
  peach: { ...daylight, ground: '#ffeedd', halo: '#ffd6ae', floor: '#ffbf85', main: berry, second: sky, accent: teal },
} satisfies Record<string, Palette>

export const palettes: readonly Palette[] = Object.values(looks)

const night = { text: '#f3e3bd', main: gold, paper: '#f6ecd6', leaf: '#8f9a6c', wood: '#a9814a' }

export const midnightLook: Palette = {
  ...night,
  ground: midnight,
  halo: '#292338',
  floor: '#0d0b13',
  second: '#8a6fa3',
  accent: '#f0dcae',
  ink: '#4b4160',
}

export const premiumPalettes: readonly Palette[] = [
  midnightLook,
  { ...night, ground: '#1d1830', halo: '#352c50', floor: '#120f1f', second: '#efe3c8', accent: '#b0567f', ink: '#54496e' },
  { ...night, ground: midnight, halo: '#3a2a3a', floor: '#0d0b13', second: '#b0567f', accent: '#f0dcae', ink: '#574560' },
]

/** The text colour for a fill: dark on light colours, light on dark ones. */
export const onto = (fill: string) => {
  const rgb = Number.parseInt(fill.slice(1), 16)
  return 0.3 * (rgb >> 16) + 0.59 * ((rgb >> 8) & 255) + 0.11 * (rgb & 255) > 140 ? ink : cream
}

/** One decimal is finer than a phone's pixels and keeps the files short. */
export const round = (n: number) => Math.round(n * 10) / 10

export const circle = (x: number, y: number, r: number, fill: string) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`

export const oval = (x: number, y: number, rx: number, ry: number, fill: string) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}"/>`

export const box = (x: number, y: number, w: number, h: number, r: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}"/>`

export const shape = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`

export const line = (d: string, stroke: string, width: number) =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

/** Light falls from the upper left everywhere: `shade` goes on right-hand sides, `shine` on left-hand ones. */
export const shade = (d: string) => `<path d="${d}" fill="#2a1726" fill-opacity=".14"/>`

export const shine = (d: string, width = 8) =>
  `<path d="${d}" fill="none" stroke="#fff" stroke-opacity=".45" stroke-width="${width}" stroke-linecap="round"/>`

export const move = (x: number, y: number, content: string, scale = 1, turn = 0) =>
  `<g transform="translate(${round(x)} ${round(y)})${turn ? ` rotate(${round(turn)})` : ''}${
    scale === 1 ? '' : ` scale(${Math.round(scale * 1000) / 1000})`
  }">${content}</g>`

const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

/** Control characters are not allowed in XML even when escaped: one of them would keep the whole picture from showing. */
const escaped = (text: string) =>
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is being removed
  text.replace(/[\u0000-\u0008\u000b\u000c\u000e-\u001f\ufffe\uffff]/g, '').replace(/[&<>"']/g, found => entities[found] ?? '')

export const write = (
  x: number,
  y: number,
  size: number,
  fill: string,
  text: string,
  anchor: 'start' | 'middle' = 'middle',
  weight = 800,
) =>
  `<text x="${round(x)}" y="${round(y)}" font-family="system-ui,-apple-system,Roboto,'Segoe UI',sans-serif" font-weight="${weight}" font-size="${round(
    size,
  )}" fill="${fill}" text-anchor="${anchor}">${escaped(text)}</text>`

/** A text's width in ems, estimated for the widest system font, so that it fits the picture on any phone. */
export const widthOf = (text: string) => {
  let width = 0
  for (const char of text) width += /[ .,:;!'|iljI]/.test(char) ? 0.4 : /[mwMW%@—]/.test(char) ? 1.05 : /[A-Z&€₱]/.test(char) ? 0.8 : 0.71
  return width
}

const encoder = new TextEncoder()

export const picture = (width: number, height: number, content: string): Uint8Array =>
  encoder.encode(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`,
  )

/** A number from 0 to 1 for a seed. Neighbouring seeds always get clearly different numbers, so neighbours in a list look different. */
export const spread = (seed: number, stride = 0.6180339887) => {
  const turned = (seed + 1) * stride
  return turned - Math.floor(turned)
}

/** A number from 0 to 1, from a plain hash. Each `choice` gives an independent one for the same seed. */
export const chance = (seed: number, choice: number) => {
  let bits = Math.imul(seed ^ (choice * 0x9e3779b9), 0x85ebca6b)
  bits = Math.imul(bits ^ (bits >>> 15), 0xc2b2ae35)
  return ((bits ^ (bits >>> 16)) >>> 0) / 4294967296
}

export const choose = <T>(list: readonly T[], fraction: number): T =>
  list[Math.min(list.length - 1, Math.floor(fraction * list.length))] as T
