import { box, brand, choose, circle, line, move, picture, shape, spread, write } from './draw'

const { berry, apricot } = brand

/** The letters are paths, not text, so the wordmark is the same on every phone. The card is the crossbar of the A. */
export const logoPicture = (): Uint8Array =>
  picture(
    480,
    160,
    '<defs><linearGradient id="tavo" gradientUnits="userSpaceOnUse" x1="40" y1="30" x2="440" y2="130"><stop stop-color="#a3195b"/><stop offset="1" stop-color="#c62f73"/></linearGradient></defs>' +
      line('M40 42H122M81 42V122M144 122L186 42L228 122M240 42L282 122L324 42', 'url(#tavo)', 21) +
      `<circle cx="389" cy="82" r="41" fill="none" stroke="url(#tavo)" stroke-width="21"/>` +
      move(186, 112, box(-25, -16, 50, 32, 7, apricot) + box(-25, -8, 50, 7, 0, berry), 1, -10),
  )

/** The colours of a shop's logo: background, mark and accent. */
const signs = [
  ['#16324f', '#f7f1e5', '#f2a541'],
  ['#f4e4d4', '#b3402a', '#2d4a3e'],
  ['#0f5c4d', '#f3ead7', '#e9b44c'],
  ['#ffd84d', '#1f1f2b', '#e4572e'],
  ['#f7f3ee', '#1f1f2b', '#d64550'],
  ['#e4572e', '#fff4e6', '#3b1f2b'],
  ['#dfe9f5', '#27488f', '#ef6f6c'],
  ['#3b1f4a', '#f6d6e4', '#f08fae'],
  ['#cfe8d5', '#1e5b3a', '#f2a541'],
  ['#1f1f2b', '#f2e3c6', '#c9a45c'],
  ['#f9c5c9', '#7a1f3d', '#ffffff'],
  ['#2f7dd1', '#ffffff', '#ffd84d'],
  ['#efe6fa', '#5b3aa6', '#f5a25d'],
  ['#7a1f3d', '#fbe9dc', '#f0a35e'],
  ['#d9efee', '#0e6f78', '#f26b5e'],
  ['#4a5a3c', '#f4efdc', '#d9a441'],
  ['#ff8f6b', '#3a1d2e', '#ffe9d9'],
  ['#233d36', '#bfe3c9', '#ff9d76'],
] as const

type Sign = (typeof signs)[number]

const around = (count: number, draw: (angle: number) => string) => {
  let all = ''
  for (let i = 0; i < count; i++) all += draw((i * 360) / count)
  return all
}

const ring = (r: number, stroke: string, width: number, dashes = '') =>
  `<circle cx="120" cy="120" r="${r}" fill="none" stroke="${stroke}" stroke-width="${width}"${dashes && ` stroke-dasharray="${dashes}" stroke-linecap="round"`}/>`

/** The letter in the middle: capitals are about 0.72 of the font size high in all system fonts. */
const initial = (letter: string, size: number, fill: string) => write(120, 120 + size * 0.36, size, fill, letter)

/** Everything stays within a circle of 100 around the middle, since lists show the logos round. */
const marks: readonly ((letter: string, sign: Sign) => string)[] = [
  // encrypt
  (letter, [, mark, accent]) => ring(94, mark, 6) + ring(80, accent, 5, '0 12.57') + initial(letter, 92, mark),
  // blossom around a disc
  (letter, [ground, mark, accent]) =>
    around(
      8,
      angle => `<ellipse cx="120" cy="62" rx="22" ry="38" fill="${angle % 90 ? mark : accent}" transform="rotate(${angle} 120 120)"/>`,
    ) +
    circle(120, 120, 50, ground) +
    initial(letter, 66, mark),
  // eight-pointed star
  (letter, [ground, mark, accent]) =>
    move(120, 120, box(-64, -64, 128, 128, 14, accent), 1, 45) + box(56, 56, 128, 128, 14, mark) + initial(letter, 88, ground),
  // shield
  (letter, [ground, mark, accent]) =>
    shape('M120 26L196 50V120Q196 182 120 216Q44 182 44 120V50Z', mark) +
    shape('M58 150H182Q164 184 120 202Q76 184 58 150Z', accent) +
    move(0, -14, initial(letter, 84, ground)),
  // rising sun over waves
  (letter, [ground, mark, accent]) =>
    shape('M36 134a84 84 0 0 1 168 0Z', accent) +
    line('M42 156q19.5 -16 39 0t39 0t39 0t39 0M62 182q14.5 -14 29 0t29 0t29 0t29 0', mark, 10) +
    write(120, 124, 66, ground, letter),
  // diamond
  (letter, [ground, mark, accent]) =>
    move(
      120,
      120,
      box(-66, -66, 132, 132, 20, mark) +
        `<rect x="-54" y="-54" width="108" height="108" rx="12" fill="none" stroke="${accent}" stroke-width="5"/>`,
      1,
      45,
    ) + initial(letter, 78, ground),
  // letter with a leaf
  (letter, [, mark, accent]) =>
    write(112, 172, 148, mark, letter) + shape('M150 72Q150 28 200 30Q204 76 150 72Z', accent) + line('M146 78L178 50', mark, 4),
  // shop window: arch with a step
  (letter, [ground, mark, accent]) =>
    shape('M52 190V108a68 68 0 0 1 136 0V190Z', mark) + box(36, 184, 168, 18, 9, accent) + move(0, 14, initial(letter, 88, ground)),
  // stripes crossing a disc
  (letter, [ground, mark, accent]) =>
    circle(120, 120, 92, mark) +
    shape('M30 138H210Q208 150 204 160H36Q32 150 30 138ZM44 176H196Q188 188 178 194H62Q52 188 44 176Z', accent) +
    write(120, 120, 84, ground, letter),
  // four tiles, one of them with the letter
  (letter, [ground, mark, accent]) =>
    box(48, 48, 68, 68, 34, accent) +
    shape('M124 48H192V116H158a34 34 0 0 1 -34 -34Z', mark) +
    shape('M48 124H82a34 34 0 0 1 34 34V192H48Z', mark) +
    box(124, 124, 68, 68, 12, mark) +
    write(158, 176, 50, ground, letter),
  // rays
  (letter, [ground, mark, accent]) =>
    around(
      16,
      angle =>
        `<path d="M120 24V44" stroke="${angle % 45 ? accent : mark}" stroke-width="9" stroke-linecap="round" transform="rotate(${angle} 120 120)"/>`,
    ) +
    circle(120, 120, 62, mark) +
    initial(letter, 78, ground),
  // thin capital between two lines
  (letter, [, mark, accent]) =>
    line('M64 62H176M64 178H176', accent, 6) +
    write(120, 156, 100, mark, letter, 'middle', 300) +
    circle(120, 62, 9, mark) +
    circle(120, 178, 9, mark),
]

export const storePicture = ({ seed, name }: { seed: number; name: string }): Uint8Array => {
  const sign = choose(signs, spread(seed))
  const letter = /[\p{L}\p{N}]/u.exec(name)?.[0].toUpperCase() ?? '•'
  return picture(240, 240, box(0, 0, 240, 240, 0, sign[0]) + choose(marks, spread(seed, Math.sqrt(3)))(letter, sign))
}
