import { brand, circle, line, move, oval, picture, round, shape, write } from './draw'

/** The colours of a promotion's sky, from top to bottom. Both are dark enough for white lettering. */
export type Sky = readonly [top: string, bottom: string]

const { apricot, berry, cream } = brand

const sky = (width: number, height: number, [top, bottom]: Sky) =>
  `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>` +
  `<rect width="${width}" height="${height}" fill="url(#sky)"/>`

const cloud = (x: number, y: number, scale: number, opacity: number) =>
  `<g opacity="${opacity}">${move(x, y, oval(0, 0, 60, 16, '#fff') + circle(-16, -14, 22, '#fff') + circle(18, -10, 17, '#fff'), scale)}</g>`

/** Points to the right, and is about 100 long. */
const plane = (fill: string) =>
  shape('M50 0C50-5 40-7 32-7H14L-14-46H-25L-9-7H-30L-40-20H-48L-42 0L-48 20H-40L-30 7H-9L-25 46H-14L14 7H32C40 7 50 5 50 0Z', fill)

/** The picture in the list of promotions. */
export const promoPicture = (colours: Sky) =>
  picture(
    340,
    300,
    sky(340, 300, colours) +
      circle(70, 70, 34, apricot) +
      cloud(80, 100, 0.8, 0.5) +
      cloud(270, 262, 1.5, 0.3) +
      cloud(50, 290, 1.3, 0.2) +
      `<g stroke-dasharray="1 16">${line('M20 240C70 245 120 220 160 180', apricot, 6)}</g>` +
      move(212, 132, plane(cream), 1.25, -42),
  )

export const promoBackground = (colours: Sky) =>
  picture(360, 600, sky(360, 600, colours) + cloud(30, 130, 1, 0.1) + cloud(345, 340, 1.1, 0.1) + cloud(40, 590, 1.8, 0.08))

/** The stops on a ring, clockwise from the top. Those that the card has reached are ticked. */
export function circlePicture(stamps: number, stops: number): Uint8Array {
  const reached = Math.min(stamps, stops)
  const place = (stop: number) => {
    const angle = (stop / stops) * 2 * Math.PI
    return [round(150 + 118 * Math.sin(angle)), round(150 - 118 * Math.cos(angle))] as const
  }
  const all = Array.from({ length: stops }, (_, stop) => stop)
  const legs = all.map(stop => {
    const path = `M${place(stop).join(' ')}A118 118 0 0 1 ${place(stop + 1).join(' ')}`
    const isFlown = stop + 1 < reached || reached === stops
    return isFlown ? line(path, apricot, 7) : `<g stroke-dasharray="1 12" opacity=".7">${line(path, '#fff', 4)}</g>`
  })
  const marks = all.map(stop =>
    move(
      ...place(stop),
      stop < reached
        ? circle(0, 0, 27, apricot) + line('M-11 1L-3 9L12-8', berry, 6)
        : circle(0, 0, 24, cream) + write(0, 8, 23, berry, String(stop + 1)),
    ),
  )
  const centre =
    move(150, 112, plane('#fff'), 0.55, -35) +
    write(150, 178, 34, '#fff', `${reached} of ${stops}`) +
    write(150, 202, 17, '#fff', 'stops', 'middle', 500)
  return picture(300, 300, legs.join('') + marks.join('') + centre)
}
