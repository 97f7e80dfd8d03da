import type { SecurityDetailsRec } from '@/model/memberService'
import { Regex_Search } from '@/model/operations/member'
import { callServer } from '@/runtime/server'
import { TextBooleanIntegerRecord } from '@/spare/records/results'

/** Always in groups of four. Characters other than digits stay. */
export const CardNumberMask = (CardNumber: string) => CardNumber.replace(/\d{4}/g, '$& ').trim()

/** Whether a field's text has only the letters a to z, in either case. */
export const only_char = (value: string) => /^[a-zA-Z]*$/.test(value)

const KINDS_OF_TEXT = { digits: /^[0-9]*$/, 'name on card': /^[a-zA-Z0-9- ]*$/, plain: /^[a-zA-Z0-9 ]*$/ }

/** Whether a text holds only allowed characters. */
export const no_alpha_char = (text: string, kind: keyof typeof KINDS_OF_TEXT = 'plain') => KINDS_OF_TEXT[kind].test(text)

/** A key handler for a field: it lets letters, digits, the blank and control keys pass. */
export function validate(event: Pick<KeyboardEvent, 'key' | 'preventDefault'>): void {
  // The name of a control key, such as "Enter", is longer than one character.
  if (/^[^a-zA-Z0-9 ]$/u.test(event.key)) event.preventDefault()
}

/** The pieces of a text like "a;b;". A last piece without a delimiter behind it counts too. */
export function Func_StringSplit(Text: string, Delimiter: string): string[] {
  const pieces = Delimiter === '' ? [Text] : Text.split(Delimiter)
  return pieces.at(-1) === '' ? pieces.slice(0, -1) : pieces
}

/** Each id removes the first question that has it. */
export function RemoveQuestionFromList(Id1: string, Id2: string, Id3: string, List: readonly SecurityDetailsRec[]): SecurityDetailsRec[] {
  const ProcessedList = [...List]
  for (const id of [Id1, Id2, Id3]) {
    const at = ProcessedList.findIndex(({ QId }) => QId === id)
    if (at >= 0) ProcessedList.splice(at, 1)
  }
  return ProcessedList
}

const EMAIL_PATTERN =
  '^(?!\\.)("([^"\\\\]|\\\\["\\\\])*"|([-a-z0-9!#$%&\'*+/=?^_`{|}~]|(?<!\\.)\\.)*)(?<!\\.)@[a-z0-9][\\w\\.-]*[a-z0-9]\\.[a-z][a-z\\.]*[a-z]$'

/** Lets the server check the form of an address. */
export async function CheckEmail(Email: string) {
  const found = await callServer(Regex_Search, {
    Text: Email,
    Pattern: EMAIL_PATTERN,
    IgnoreCase: true,
    MultiLine: false,
    SingleLine: false,
  })
  return TextBooleanIntegerRecord({ EmailPattern: found.PatternResult, IsValidEmail: found.Found, FirstIndex: found.FirstIndex })
}
