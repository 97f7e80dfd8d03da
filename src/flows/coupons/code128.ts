import { code128 } from 'bwip-js/generic'

/** A barcode's bars, measured in modules: the narrowest bar is 1 wide. */
export interface Bars {
  readonly width: number
  readonly bars: readonly { readonly left: number; readonly width: number }[]
}

const nothing = () => {}

/** Throws for a text that CODE128 cannot carry. */
export function encode(text: string): Bars {
  // The library would turn other characters into bytes that a till reads as another text.
  if (/\P{ASCII}/u.test(text)) throw new Error('A barcode can hold ASCII characters only.')
  const bars: Bars['bars'][number][] = []
  return code128(
    { bcid: 'code128', text, scale: 1 },
    {
      // The library rounds the centre of a bar up to a whole module.
      line: (centre, _top, _x, _bottom, width) => void bars.push({ left: centre - Math.ceil(width / 2), width }),
      end: () => ({ bars, width: Math.max(...bars.map(({ left, width }) => left + width)) }),
      scale: () => null,
      measure: () => ({ width: 0, ascent: 0, descent: 0 }),
      init: nothing,
      polygon: nothing,
      hexagon: nothing,
      ellipse: nothing,
      fill: nothing,
      text: nothing,
    },
  )
}
