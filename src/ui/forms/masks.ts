import { showFigure } from '@/core/figures'
import { HOME_CODE } from '@/model/mobile'
import { LONGEST_NAME_ON_CARD, plainLetters } from '@/model/texts'
import type { Mask, Typed } from '@/ui/kit/mask'

type Sides = readonly [left: string, right: string]

/** Removes surplus characters just before the caret, where the new ones are. The existing text stays. */
const cut = ([left, right]: Sides, longest: number): Sides => [left.slice(0, Math.max(0, longest - right.length)), right.slice(0, longest)]

/** Puts back the text and the caret from before the change. */
const undo = ({ value, caret }: Typed, before: string): Typed => ({
  value: before,
  caret: Math.max(0, caret + before.length - value.length),
})

const APOSTROPHES = /['’‘ʼ`´]/g

/**
 * Replaces the characters that `allowed` does not match. Letters become plain ones, "ß" becomes "ss". A sign between
 * two words or numbers becomes a blank if the field allows blanks, because "12-14" must not become 1214. It adds no second
 * blank to the text `before` it. In front of a blank it does, because the next word may be typed between the two. So a
 * screen sends such a text through `oneLine`.
 */
function onlyAllowed(text: string, allowed: RegExp, before: string): string {
  let kept = ''
  for (const character of plainLetters(text).replace(APOSTROPHES, '').replace(/\s/g, ' ')) {
    if (character !== ' ' && allowed.test(character)) kept += character
    else if (allowed.test(' ') && (character === ' ' ? /\S$/ : /[\p{L}\p{N}]$/u).test(before + kept)) kept += ' '
  }
  return kept
}

/** How many characters two texts have in common at their start. */
function commonStart(one: string, other: string): number {
  let length = 0
  while (length < one.length && one.charAt(length) === other.charAt(length)) length += 1
  return length
}

/**
 * Accepts the characters that `allowed` matches one by one, and no more than `longest` of them. Only what is new is
 * changed: a stored text may be longer and hold other characters, and must survive a correction next to them.
 */
export function limitInput(allowed: RegExp, longest: number, ToUpper = false): Mask {
  return ({ value, caret }, before) => {
    const [start, end] = [value.slice(0, caret), value.slice(caret)]
    const isOld = before.endsWith(end)
    const old = start.slice(0, commonStart(start, isOld ? before.slice(0, before.length - end.length) : before))
    const typed = old + onlyAllowed(start.slice(old.length), allowed, old)
    const [left, right] = cut([typed, isOld ? end : onlyAllowed(end, allowed, typed)], Math.max(longest, before.length))
    return { value: ToUpper ? (left + right).toUpperCase() : left + right, caret: left.length }
  }
}

/** Like `limitInput`, and writes the letters as capitals. */
export const RestrictionOnInputField = (allowed: RegExp, longest: number) => limitInput(allowed, longest, true)

/** A first or last name. */
export const personName = limitInput(/[a-z\s]/i, 50)

/** The name on a card. Cards have no other characters. */
export const nameOnCard = RestrictionOnInputField(/[a-z\d -]/i, LONGEST_NAME_ON_CARD)

/**
 * Replaces characters that are not allowed, but only at the end of the text, so a pasted message stays as it is. A text
 * that is too long is cut at the caret. Deleting from the end is always allowed.
 */
export const limitLastCharacter =
  (allowed: RegExp, longest: number): Mask =>
  (typed, before) => {
    if (before.startsWith(typed.value)) return typed
    const last = typed.value.split('').findLastIndex(character => character !== ' ' && allowed.test(character))
    const start = typed.value.slice(0, last + 1)
    const value = start + onlyAllowed(typed.value.slice(last + 1), allowed, start)
    const [left, right] = cut([value.slice(0, typed.caret), value.slice(typed.caret)], longest)
    return { value: left + right, caret: left.length }
  }

/**
 * Removes the blanks at both ends, and nothing else: an address without one of its characters can be a stranger's, and
 * so can a name and an address that are joined. The screen says what is wrong with the address.
 */
export const emailAddress: Mask = ({ value, caret }) => {
  const address = value.trim()
  return { value: address, caret: Math.min(value.slice(0, caret).trimStart().length, address.length) }
}

const digits = (text: string) => text.replace(/\D/g, '')

/** The digits on both sides of the caret. Deleting a separator deletes the digit next to it. */
function digitsAround({ value, caret }: Typed, before: string, forward = false): Sides {
  const [left, right] = [value.slice(0, caret), value.slice(caret)]
  const sign = before.length === value.length + 1 && before.startsWith(left) && before.endsWith(right) && /\D/.test(before.charAt(caret))
  if (!sign) return [digits(left), digits(right)]
  return forward ? [digits(left), digits(right).slice(1)] : [digits(left).slice(0, -1), digits(right)]
}

/** Places the caret so that the same number of digits follows it as before. */
function withCaretFromEnd(value: string, following: number): Typed {
  let caret = value.length
  for (let left = following; left > 0 && caret > 0; caret -= 1) if (/\d/.test(value.charAt(caret - 1))) left -= 1
  return { value, caret }
}

/** Groups of 4-4-4-4 digits, or of 4-6-5 where the number starts with 34 or 37. A digit too many pushes the last one out. */
export const input_card_number: Mask = (typed, before, forward) => {
  const [left, right] = digitsAround(typed, before, forward)
  const groups = /^3[47]/.test(left + right) ? /^(\d{1,4})(\d{1,6})?(\d{1,5})?/ : /^(\d{1,4})(\d{1,4})?(\d{1,4})?(\d{1,4})?/
  const value = (groups.exec(left + right) ?? []).slice(1).filter(Boolean).join(' ')
  return withCaretFromEnd(value, digits(value).length - left.length)
}

/** Groups of digits with a separator between them: `digitGroups([2, 2, 4], '/')` is a date. */
export const digitGroups =
  (sizes: readonly number[], separator: string): Mask =>
  (typed, before, forward) => {
    const [left, right] = cut(
      digitsAround(typed, before, forward),
      sizes.reduce((sum, size) => sum + size),
    )
    const groups = new RegExp(sizes.map(size => `(\\d{0,${size}})`).join('')).exec(left + right) ?? []
    return withCaretFromEnd(groups.slice(1).filter(Boolean).join(separator), right.length)
  }

/** An amount, filled from the right: 1 and 2 make 12, and a 3 after them makes 1.23. Each "0" of the format stands for one digit. */
export const InputMask =
  (MaskFormat: `${string}.00`): Mask =>
  (typed, before, forward) => {
    const [left, right] = digitsAround(typed, before, forward)
    const kept = cut([left, right], digits(MaskFormat).length)
    const all = kept.join('')
    return withCaretFromEnd(all.length < 3 ? all : showFigure(Number(all) / 100), kept[1].length)
  }

export const amount = InputMask('00,000.00')

// More than a valid number has. Cutting at ten digits would turn a typing error into a stranger's number. A "+" stays until
// the country behind it is complete and chosen, or its digits would be taken for a part of the number.
const nationalDigits = limitInput(/[\d+]/, 16)

/** The digits after the country code. The screen checks their number. */
export const mobileNumber =
  (countryCode: string): Mask =>
  typed => {
    if (countryCode !== HOME_CODE) {
      // A pasted number may come with its country code. The other characters of a stored one go with the first change.
      const national = typed.value.replace(countryCode, '')
      return nationalDigits({ value: national, caret: Math.max(0, typed.caret - typed.value.length + national.length) }, '')
    }
    // A number that is pasted or filled in comes with its country code or a zero; one that is typed starts with 9.
    const number = digits(typed.value)
    const [, extra = '', national = ''] = /^(63|0)(9\d{9})$/.exec(number) ?? []
    if (national) return { value: national, caret: Math.max(0, digits(typed.value.slice(0, typed.caret)).length - extra.length) }
    return /^[0-8]$/.test(typed.value) ? { value: '', caret: 0 } : nationalDigits(typed, '')
  }

/**
 * Undoes a change that makes the text longer than `longest`. Cutting a pasted e-mail address would make it a wrong one.
 * A prefilled text that is longer already can still be shortened.
 */
export const atMost =
  (longest: number): Mask =>
  (typed, before) =>
    typed.value.length <= Math.max(longest, before.length) ? typed : undo(typed, before)
