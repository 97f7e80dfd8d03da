import { limitInput } from '@/ui/forms/masks'
import type { Mask, Typed } from '@/ui/kit/mask'

/** What the three fields of the transfer form accept. */

/** Puts the caret of a reformatted text behind as many characters as before. Separators do not count. */
function withCaretFromStart(value: string, typed: Typed, separators: RegExp): Typed {
  const count = (text: string) => text.replace(separators, '').length
  const wanted = count(typed.value.slice(0, typed.caret))
  let caret = 0
  while (caret < value.length && count(value.slice(0, caret)) < wanted) caret += 1
  return { value, caret }
}

// A pasted number may have more blanks than a grouped one.
const digitsAndBlanks = limitInput(/[\d\s]/, 22)

/** Grouped when it is complete, and ungrouped again when a character is deleted. */
export const destinationNumber: Mask = (typed, before) => {
  const clean = digitsAndBlanks(typed, before)
  const digits = clean.value.replace(/\s/g, '')
  if (digits.length === 16) return withCaretFromStart(digits.replace(/(.{4})(?=.)/g, '$1 '), clean, /\s/g)
  return clean.value.length === 18 ? withCaretFromStart(digits, clean, /\s/g) : clean
}

export const destinationName = limitInput(/[a-z\d\s]/i, 100)

/** Grouped in thousands, with at most two decimals. Without a point it has at most nine digits. */
export const pointsAmount: Mask = typed => {
  const [whole = '', decimals] = typed.value.replace(/[^\d.]/g, '').split('.')
  const grouped = (decimals === undefined ? whole.slice(0, 9) : whole).replace(/\B(?=(\d{3})+$)/g, ',')
  return withCaretFromStart(decimals === undefined ? grouped : `${grouped}.${decimals.slice(0, 2)}`, typed, /[^\d.]/g)
}
