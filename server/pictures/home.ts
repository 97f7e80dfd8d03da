import { box, circle, looks, midnightLook, move, type Palette, picture, widthOf } from './draw'
import { beauty, fashion, food } from './goods'
import { coins, memberCard, star } from './onboarding'
import { arch, headline, plinth, stand } from './scenes'

const [bag, dress, , heel] = fashion
const [, bowl, coffee, groceries, cake] = food
const [, perfume, cream] = beauty

interface Banner {
  lines: string[]
  palette: Palette
  still(palette: Palette): string
}

const banners: readonly Banner[] = [
  {
    lines: ['Double', 'points', 'weekend'],
    palette: looks.lagoon,
    still: p =>
      circle(770, 300, 236, p.halo) +
      box(0, 468, 1080, 140, 0, p.floor) +
      move(796, 214, memberCard, 1.3, -10) +
      stand(coins, 730, 524, 300, 270, p) +
      star(560, 150, 20, p.main) +
      star(968, 400, 26, p.main),
  },
  {
    lines: ['New', 'season,', 'new looks'],
    palette: looks.apricot,
    still: p =>
      arch(770, 468, 220, 190, p.halo) +
      box(0, 468, 1080, 140, 0, p.floor) +
      plinth(770, 448, 230, 76, p, 0) +
      stand(dress, 770, 450, 280, 350, p, 180) +
      stand(bag, 610, 530, 180, 180, p) +
      stand(heel, 930, 530, 170, 160, p),
  },
  {
    lines: ['Coffee', 'and cake', 'on us'],
    palette: looks.berry,
    still: p =>
      arch(770, 468, 230, 170, p.halo) +
      box(0, 468, 1080, 140, 0, p.floor) +
      plinth(890, 420, 200, 96, p, 0) +
      stand(cake, 890, 422, 180, 230, p, 160) +
      stand(coffee, 690, 536, 290, 270, p),
  },
  {
    lines: ['Fresh', 'offers', 'all week'],
    palette: looks.meadow,
    still: p =>
      circle(770, 300, 236, p.halo) +
      box(0, 468, 1080, 140, 0, p.floor) +
      stand(bowl, 930, 500, 200, 200, p) +
      stand(groceries, 750, 536, 300, 380, p),
  },
  {
    lines: ['Discover', 'Orla', 'Vadidevi'],
    palette: midnightLook,
    still: p =>
      arch(770, 468, 236, 170, p.halo) +
      arch(770, 468, 190, 170, p.ground) +
      arch(770, 468, 178, 170, p.halo) +
      box(0, 468, 1080, 140, 0, p.floor) +
      plinth(770, 432, 220, 92, p, 0.3) +
      stand(perfume, 770, 434, 190, 240, p, 180) +
      stand(bag, 610, 530, 180, 180, p) +
      stand(cream, 926, 530, 150, 130, p),
  },
]

export const homePicture = (index: number): Uint8Array => {
  const { lines, palette, still } = banners[index % banners.length] as Banner
  const size = Math.min(84, 430 / Math.max(...lines.map(widthOf)))
  return picture(1080, 608, box(0, 0, 1080, 608, 0, palette.ground) + still(palette) + headline(100, 262, size, lines, palette.text))
}
