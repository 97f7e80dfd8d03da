/*
 * Draws an offer as a coupon picture, a wide banner or a perk picture, by joining SVG text that
 * picture turns into bytes. The seed settles colours, objects, backdrop and mirroring, while the
 * title may name the main object and supply a discount figure. Each of the three begins with dress
 * for the palette and cast for the objects, then adds its pieces from back to front, since later
 * SVG covers earlier SVG. The number passed to chance beside the seed marks a separate choice, so
 * two choices that share one would move together.
 */
import {
  box,
  chance,
  choose,
  circle,
  move,
  onto,
  oval,
  type Palette,
  palettes,
  picture,
  premiumPalettes,
  round,
  shade,
  shape,
  spread,
  widthOf,
  write,
} from './draw'
import { beauty, fashion, food, home, kids, type Thing } from './goods'
import { electronics, entertainment, health, sports, travel } from './leisure'

const things = { fashion, food, beauty, home, kids, sports, electronics, travel, entertainment, health }

export type PictureCategory = keyof typeof things

export interface Offer {
  seed: number
  category: PictureCategory
  title: string
  premium?: boolean
}

/** The object that a title names, or else one of the category's, chosen by the seed. Two more stand beside it. */
const cast = ({ seed, category, title }: Offer) => {
  const all = things[category]
  // The first match in the category's order wins, so that order decides when a title fits the
  // words of several things.
  const hero = all.find(thing => thing.words.test(title)) ?? choose(all, spread(seed, Math.sqrt(3)))
  const others = all.filter(thing => thing !== hero)
  const first = Math.floor(chance(seed, 1) * others.length)
  // The step is 1 for an even seed and 2 for an odd one, and wraps round the end: with nine
  // others, first 8 and an odd seed, the third object is (8 + 2) % 9 = 1. Only from three others
  // upwards can the step never lead back to first, so a category needs at least four things.
  return [hero, others[first], others[(first + 1 + (seed & 1)) % others.length]] as [Thing, Thing, Thing]
}

const dress = ({ seed, premium }: Offer) => choose(premium ? premiumPalettes : palettes, spread(seed))

/** Places an object on (x, y), scaled to fit the width and height. Its shadow falls to the right and is no wider than `base`. */
export const stand = (thing: Thing, x: number, y: number, width: number, height: number, palette: Palette, base = width) => {
  // The smaller ratio keeps the proportions within both limits. A thing of 100 by 200 in a space
  // of 270 by 320 gets min(2.7, 1.6) = 1.6 and is drawn 160 wide.
  const scale = Math.min(width / thing.width, height / thing.height)
  const half = Math.min(thing.width * scale, base) / 2
  return (
    `<ellipse cx="${round(x + half * 0.1)}" cy="${round(y)}" rx="${round(half)}" ry="${round(5 + half * 0.07)}" fill="#2a1726" fill-opacity=".16"/>` +
    move(x, y, thing.draw(palette), scale)
  )
}

/**
 * Climbs from the lower left and closes with a half circle, so (x, y) is the middle of the base
 * and the full height is straight + r.
 */
export const arch = (x: number, y: number, r: number, straight: number, fill: string) =>
  shape(`M${round(x - r)} ${y}v${-straight}a${r} ${r} 0 0 1 ${r * 2} 0v${straight}Z`, fill)

/** The backdrop of the objects: one large plain shape on the floor at (x, y). */
const backdrops: readonly ((x: number, y: number, size: number, palette: Palette) => string)[] = [
  (x, y, size, { halo }) => circle(x, round(y - size * 0.5), round(size * 0.52), halo),
  (x, y, size, { halo }) => arch(x, y, round(size * 0.45), round(size * 0.56), halo),
  (x, y, size, { halo, ground }) =>
    arch(x, y, round(size * 0.57), round(size * 0.4), halo) +
    arch(x, y, round(size * 0.48), round(size * 0.4), ground) +
    arch(x, y, round(size * 0.39), round(size * 0.4), halo),
  (x, y, size, { halo }) => {
    // The rounded top adds r to an arch, so bar takes r off the straight part, and tall is the
    // share of size that the whole bar reaches.
    const r = round(size * 0.14)
    const bar = (dx: number, tall: number) => arch(round(x + dx * size), y, r, round(tall * size) - r, halo)
    return bar(-0.32, 0.68) + bar(0, 1) + bar(0.32, 0.82)
  },
  (x, y, _, { halo }) => {
    // Nine rays share the upper half circle, 20 degrees each, and fill 0.56 of that. Angles from π
    // to 2π point upwards, because y grows downwards in SVG.
    let rays = ''
    for (let i = 0; i < 9; i++) {
      const at = (part: number) => {
        const angle = Math.PI * (1 + (i + part) / 9)
        // At 1400 the rays end outside the picture, whose farthest corner is about 840 away in the
        // banner. That is why the size plays no part.
        return `${Math.round(x + Math.cos(angle) * 1400)} ${Math.round(y + Math.sin(angle) * 1400)}`
      }
      rays += `M${x} ${y}L${at(0.22)}L${at(0.78)}Z`
    }
    return shape(rays, halo)
  },
  (x, y, size, { halo }) => move(x, y, shape('M-50 0C-62 -30 -58 -84 -18 -86C2 -87 8 -101 28 -97C62 -88 64 -34 50 0Z', halo), size / 100),
  (x, y, size, { halo, ground }) => {
    // A quadratic curve rises to half the height of its control point, so the hills peak at 0.43
    // and 0.48 of the size, below the circle, whose lower edge is at 0.57.
    const s = (n: number) => round(n * size)
    return (
      circle(x + s(0.3), y - s(0.74), s(0.17), halo) +
      shape(`M${x - s(0.95)} ${y}Q${x - s(0.4)} ${y - s(0.86)} ${x + s(0.2)} ${y}Z`, halo) +
      shape(`M${x - s(0.3)} ${y}Q${x + s(0.34)} ${y - s(0.96)} ${x + s(0.98)} ${y}Z`, halo) +
      shape(`M${x - s(0.3)} ${y}Q${x - s(0.1)} ${y - s(0.3)} ${x + s(0.02)} ${y - s(0.4)}L${x + s(0.2)} ${y}Z`, ground)
    )
  },
]

/** A round plinth with its top at (x, y). */
export const plinth = (x: number, y: number, width: number, height: number, { second, accent, main, paper }: Palette, hue: number) => {
  const side = choose([paper, second, accent, main], hue)
  const r = width / 2
  // The vertical radius of both the top and the rounded foot. The body therefore reaches this far
  // below foot, about 25 at a width of 330.
  const lip = round(width * 0.075)
  const foot = y + height
  return (
    `<ellipse cx="${x + 10}" cy="${foot}" rx="${r + 8}" ry="${lip + 5}" fill="#2a1726" fill-opacity=".16"/>` +
    shape(`M${x - r} ${y}V${foot}A${r} ${lip} 0 0 0 ${x + r} ${foot}V${y}Z`, side) +
    // 0.8 and 0.6: the point of the ellipse where the shaded side begins
    shade(`M${round(x + r * 0.6)} ${y}V${round(foot + lip * 0.8)}A${r} ${lip} 0 0 0 ${x + r} ${foot}V${y}Z`) +
    oval(x, y, r, lip, side) +
    `<ellipse cx="${x}" cy="${y}" rx="${r}" ry="${lip}" fill="#fff" fill-opacity=".3"/>`
  )
}

/**
 * The leftmost figure in the title wins. The guards at both ends reject pieces of longer numbers:
 * $12345 gives nothing instead of $123, and 12 for 2 is not read as 2 for 2.
 */
const figures =
  /(?<![\d.,])(?:\d{1,3}(?:[.,]\d\d?)?\s?[%€]|[₱€£$]\s?\d{1,3}(?:,\d{3})*(?:[.,]\d\d)?(?!,?\d)|\d\s?\+\s?\d(?!\d)|\d for \d(?!\d))/

/**
 * Puts one no-break space before a closing % or €, so 20% and 20 % give the same text. Without a
 * figure the result is undefined.
 */
const figureIn = (title: string) => figures.exec(title)?.[0].replace(/\s?([%€])$/, '\u00a0$1')

/** The discount as a sticker: round, scalloped or a tilted square, so that a list does not look uniform. */
const sticker = (x: number, y: number, r: number, figure: string, seed: number, { main, accent, paper }: Palette, premium = false) => {
  const fill = premium ? main : chance(seed, 7) < 0.5 ? paper : accent
  const form = Math.floor(chance(seed, 8) * 3)
  let back = circle(x, y, r, fill)
  if (form === 1) {
    let edge = `M${x + r} ${y}`
    for (let i = 1; i <= 12; i++) {
      // Twelve arcs of 30 degrees lead back to the start. Their ends are 0.52 r apart, and an arc
      // needs at least half of that as its radius to span them, so 0.28 must not fall below 0.26.
      const angle = (i * Math.PI) / 6
      edge += `A${round(r * 0.28)} ${round(r * 0.28)} 0 0 1 ${round(x + Math.cos(angle) * r)} ${round(y + Math.sin(angle) * r)}`
    }
    back = shape(edge, fill)
  } else if (form === 2) back = move(x, y, box(-r * 0.9, -r * 0.9, r * 1.8, r * 1.8, r * 0.42, fill), 1, -8)
  // Height limits a short figure and width a long one: at r = 80, a figure of 1.5 ems gets 68, and
  // one of 3 ems gets 132.8 / 3 = 44.
  const size = Math.min(r * 0.85, (r * 1.66) / widthOf(figure))
  return back + write(x, y + size * 0.36, size, onto(fill), figure)
}

export const couponPicture = (offer: Offer): Uint8Array => {
  const { seed, title, premium } = offer
  const palette = dress(offer)
  const [hero, friend, other] = cast(offer)
  const side = chance(seed, 2) < 0.5 ? -1 : 1
  const layout = Math.floor(chance(seed, 3) * 4)
  const hue = chance(seed, 4)
  const figure = figureIn(title)
  // Functions, so that only the chosen layout is drawn. In each, the object with the largest y
  // comes last, because it stands nearest and has to cover the others.
  const still = [
    () => plinth(320, 492, 330, 60, palette, hue) + stand(hero, 320, 494, 270, 320, palette, 280),
    () => stand(hero, 320 - side * 56, 530, 310, 360, palette) + stand(friend, 320 + side * 158, 556, 150, 170, palette),
    () =>
      plinth(320 + side * 136, 466, 170, 92, palette, hue) +
      stand(friend, 320 + side * 136, 468, 130, 170, palette, 140) +
      stand(hero, 320 - side * 76, 552, 270, 340, palette),
    () =>
      stand(friend, 320 - side * 168, 506, 150, 190, palette) +
      stand(other, 320 + side * 168, 506, 150, 190, palette) +
      stand(hero, 320, 552, 230, 330, palette),
  ][layout]
  // The floor must follow the backdrop, because the circle reaches about 9 below the line at 480
  // and the floor trims it.
  return picture(
    640,
    640,
    box(0, 0, 640, 640, 0, palette.ground) +
      choose(backdrops, chance(seed, 5))(320, 480, 430, palette) +
      box(0, 480, 640, 160, 0, palette.floor) +
      still?.() +
      (figure ? sticker(320 + side * 174, 142, 80, figure, seed, palette, premium) : ''),
  )
}

/** Breaks a headline into at most three lines of the given width. A headline that does not fit is left out, not cut. */
const linesOf = (title: string, ems: number) => {
  const lines: string[] = []
  for (const word of title.trim().split(/\s+/)) {
    const longer = lines.length ? `${lines[lines.length - 1]} ${word}` : word
    // A word that is too wide by itself still gets a line, which then fails the final check.
    if (lines.length && widthOf(longer) <= ems) lines[lines.length - 1] = longer
    else lines.push(word)
  }
  return title.trim() && lines.length <= 3 && lines.every(line => widthOf(line) <= ems) ? lines : undefined
}

/**
 * Centres the block on y. Two lines at size 60 have their baselines at y - 12.6 and y + 55.8.
 */
export const headline = (x: number, y: number, size: number, lines: readonly string[], fill: string) =>
  lines.map((text, i) => write(x, y + size * (0.36 + 1.14 * (i - (lines.length - 1) / 2)), size, fill, text, 'start')).join('')

export const couponBanner = (offer: Offer): Uint8Array => {
  const { seed, title } = offer
  const palette = dress(offer)
  const [hero, friend, other] = cast(offer)
  const figure = figureIn(title)
  const lines = figure ? [figure] : linesOf(title, 7.6)
  // The text may take up 450: a line of 7.6 ems comes out at 59, while a short title stops at 76.
  // The 1 keeps the divisor valid when there are no lines.
  const size = Math.min(figure ? 150 : 76, 450 / Math.max(1, ...(lines ?? []).map(widthOf)))
  // without a headline, the objects are centred and fill the width
  const x = lines ? 770 : 540
  const reach = lines ? 1 : 1.5
  return picture(
    1080,
    432,
    box(0, 0, 1080, 432, 0, palette.ground) +
      choose(backdrops, chance(seed, 5))(x, 336, 296, palette) +
      box(0, 336, 1080, 96, 0, palette.floor) +
      stand(friend, x - 165 * reach, 362, 140, 170, palette) +
      stand(other, x + 165 * reach, 362, 140, 170, palette) +
      stand(hero, x, 388, 210, 280, palette) +
      (lines ? headline(86, 178, size, lines, palette.text) : ''),
  )
}

/** A perk is used at a place, so its picture shows one: a kiosk, a room with a view, a party. */
const settings: readonly ((palette: Palette, side: number) => string)[] = [
  ({ halo, main, paper }) => {
    // Draws every second stripe, and the call with 64 fills the gaps. Together they are 8 + 7
    // stripes of 64, which is exactly 960.
    const stripes = (from: number) => {
      let d = ''
      for (let x = from; x < 960; x += 128) d += `M${x} 0h64v92a32 32 0 0 1 -64 0Z`
      return d
    }
    return box(96, 0, 768, 440, 0, halo) + shade('M96 92H864V148H96Z') + shape(stripes(0), main) + shape(stripes(64), paper)
  },
  ({ halo, floor, accent, second, paper }, side) => {
    const x = 480 + side * 40
    const lamp = (at: number, drop: number) =>
      box(at - 2, 0, 4, drop, 0, second) +
      shape(`M${at - 46} ${drop + 40}a46 46 0 0 1 92 0Z`, second) +
      shape(`M${at - 14} ${drop + 40}a14 14 0 0 0 28 0Z`, accent)
    return (
      shape(`M${x - 260} 384V120a40 40 0 0 1 40 -40H${x + 220}a40 40 0 0 1 40 40V384Z`, halo) +
      circle(x - side * 150, 164, 40, paper) +
      shape(`M${x - 260} 384V300Q${x - 130} 200 ${x + 10} 290T${x + 260} 270V384Z`, floor) +
      box(x - 280, 376, 560, 18, 9, paper) +
      lamp(480 - side * 330, 70) +
      lamp(480 - side * 238, 26)
    )
  },
  ({ halo, main, second, accent }) => {
    let flags = ''
    let others = ''
    for (let i = 0; i < 11; i++) {
      const x = 40 + i * 88
      // the string sags like a parabola, and the flags hang from it
      const y = (at: number) => Math.round(112 - ((at - 480) / 480) ** 2 * 84)
      // The string below must keep to the same curve: its control point at 196 puts its middle at
      // (28 + 196) / 2 = 112 and its ends at 28, just like y(480) and y(0).
      const flag = `M${x - 32} ${y(x - 32)}L${x + 32} ${y(x + 32)}L${x} ${y(x) + 64}Z`
      if (i % 2) flags += flag
      else others += flag
    }
    return (
      circle(480, 440, 330, halo) +
      `<path d="M0 28Q480 196 960 28" fill="none" stroke="${accent}" stroke-width="5"/>` +
      shape(flags, main) +
      shape(others, second)
    )
  },
]

/**
 * The floor comes after the setting and cuts the party's large circle, centred on the floor line
 * at 440, down to its upper half.
 */
export const perkPicture = (offer: Offer): Uint8Array => {
  const { seed, title, premium } = offer
  const palette = dress(offer)
  const [hero, friend, other] = cast(offer)
  const side = chance(seed, 2) < 0.5 ? -1 : 1
  const figure = figureIn(title)
  return picture(
    960,
    600,
    box(0, 0, 960, 600, 0, palette.ground) +
      choose(settings, chance(seed, 3))(palette, side) +
      box(0, 440, 960, 160, 0, palette.floor) +
      stand(friend, 480 + side * 190, 478, 200, 210, palette) +
      stand(other, 480 - side * 230, 486, 170, 170, palette) +
      stand(hero, 480 - side * 20, 524, 300, 340, palette) +
      (figure ? sticker(480 + side * 316, 226, 76, figure, seed, palette, premium) : ''),
  )
}
