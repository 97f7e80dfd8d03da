/*
 * Compares the bars from `encode` with a known CODE128 pattern, and checks that text outside ASCII
 * is refused.
 */
import { expect, test } from 'vitest'
import { encode } from './code128'

test('bars and gaps have the widths of the standard', () => {
  const { bars, width } = encode('12')
  // A gap runs to the next bar's left edge. The last bar has no next one, so its gap comes out as
  // 0 and is cut off below.
  const widths = bars.flatMap((bar, at) => [bar.width, (bars[at + 1]?.left ?? width) - bar.left - bar.width])
  // Start C, the value 12, the check value 14, and stop.
  expect(widths.slice(0, -1).join('')).toBe(['211232', '112232', '122231', '2331112'].join(''))
})

test('a text that a till would read wrongly is refused', () => {
  expect(() => encode('₱100')).toThrow()
})
