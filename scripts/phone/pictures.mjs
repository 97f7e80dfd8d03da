import { readFileSync, writeFileSync } from 'node:fs'
import sharp from 'sharp'
import { BRAND_COLOUR, PAGE_COLOUR } from './settings.mjs'

const letter = scale =>
  `<path d="M-8 -6.5h16M0 -6.5v13" transform="translate(16 16) scale(${scale})" stroke="#fff" stroke-width="4" stroke-linecap="round"/>`
const square = content => `<svg viewBox="0 0 32 32">${content}</svg>`

/** The logo of the page's own splash, so that one passes into the other unseen. */
const logo = () => /<svg viewBox="0 0 480 160"[\s\S]*?<\/svg>/.exec(readFileSync('index.html', 'utf8'))[0]

export const icon = cornerRadius => () => square(`<rect width="32" height="32" rx="${cornerRadius}" fill="${BRAND_COLOUR}"/>${letter(0.9)}`)

/** Android puts this over the brand colour, and may cut off the outer third. */
export const iconForeground = () => square(letter(0.55))

/** `share` is the logo's width, as a share of the picture's shorter side. */
export const splash = share => (width, height) => {
  const size = Math.min(width, height) * share
  const placed = logo().replace('<svg', `<svg x="${(width - size) / 2}" width="${size}" height="${height}"`)
  return `<rect width="100%" height="100%" fill="${PAGE_COLOUR}"/>${placed}`
}

/** Draws over the template's pictures, each in the size that it has. */
export async function redraw(paths, draw, { opaque = false } = {}) {
  for (const path of paths) {
    const { width, height } = await sharp(readFileSync(path)).metadata()
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${draw(width, height)}</svg>`
    const picture = sharp(Buffer.from(svg))
    writeFileSync(path, await (opaque ? picture.removeAlpha() : picture).png().toBuffer())
  }
}
