import { deburr } from 'es-toolkit/string'

/** Texts as members write them. */

/** The text as a single line, with one blank between two words and none at the ends. */
export const oneLine = (text: string) => text.replace(/\s+/g, ' ').trim()

/** A number as it is shown to somebody who has not yet proven that it is theirs. */
export const maskedNumber = (number: string) => number.replace(/\d(?=\d{3})/g, '*')

/** The most characters that the fields for the name on a card take. */
export const LONGEST_NAME_ON_CARD = 42

/** In plain letters, as cards have them: "Łucja Weiß" becomes "Lucja Weiss". `deburr` does not know the capital ẞ. */
export const plainLetters = (text: string) => deburr(text.replaceAll('ẞ', 'SS').normalize('NFD'))

/** Only plain letters and digits, without letter case. Names and security answers are compared in this form. */
export const comparable = (text: string) =>
  plainLetters(text)
    .replace(/[^\p{L}\p{N}]/gu, '')
    .toUpperCase()

/**
 * Whether two texts are the same name. Forms, cards and keyboards write "Peña-O’Brien" in different ways, so only its
 * letters and digits count. `longest` is the limit of a form that may have cut the second one.
 */
export function isSameName(name: string, other: string, longest = Number.POSITIVE_INFINITY): boolean {
  const [whole, known] = [comparable(name), comparable(other)]
  // A blank at the cut is gone, so a cut name may be one character shorter.
  return whole === known || (other.length >= longest - 1 && whole.startsWith(known))
}

/** Whether a name has all words of another one, in any order: "Ana L Reyes" has those of "Reyes, Ana". */
export function hasNameWords(name: string, other: string): boolean {
  const words = (text: string) =>
    text
      .split(/[\s-]+/)
      .map(comparable)
      .filter(Boolean)
  return isSameName(name, other) || words(other).every(word => words(name).includes(word))
}
