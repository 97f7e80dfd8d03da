/** Texts as members write them. */

/** The text as a single line, with one blank between two words and none at the ends. */
export const oneLine = (text: string) => text.replace(/\s+/g, ' ').trim()

/** A number as it is shown to somebody who has not yet proven that it is theirs. */
export const maskedNumber = (number: string) => number.replace(/\d(?=\d{3})/g, '*')

/** Only letters and digits, without accents and letter case. */
const comparable = (name: string) =>
  name
    .normalize('NFD')
    .replace(/[^\p{L}\p{N}]/gu, '')
    .toUpperCase()

/**
 * Whether two texts are the same name. Forms, cards and keyboards write "Peña-O’Brien" in different ways, so only its
 * letters and digits count. `longest` is the limit of a form that may have cut the stored name.
 */
export function isSameName(typed: string, stored: string, longest = Number.POSITIVE_INFINITY): boolean {
  const [whole, known] = [comparable(typed), comparable(stored)]
  // A blank at the cut is gone, so a cut name may be one character shorter.
  return whole === known || (stored.length >= longest - 1 && whole.startsWith(known))
}
