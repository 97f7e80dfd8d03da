/*
 * Answers calls for fixed texts and for work on texts that the caller sends: splitting, joining
 * and searching by pattern. Each entry of the exported list pairs an operation with a handler that
 * turns the call's inputs into its outputs, and no handler keeps anything between calls. Splitting
 * and joining check an estimated size before they build a result, and the search runs under a time
 * limit. Going over either bound throws a Refusal instead of returning outputs.
 */
import { runInNewContext } from 'node:vm'
import { answer } from '@server/dispatch'
import { Refusal } from '@server/refusal'
import { PromptMessagesRec } from '@/model/content'
import * as member from '@/model/operations/member'

/** The texts that the server holds, and its operations on texts. */

const prompts = new Map([
  [0, 'We could not check the card. Please try again.'],
  [1, 'Please enter the card number and the name exactly as they are printed on the card.'],
  [
    2039,
    'You are trying to register a temporary TAVO. Please submit your Membership Application Form at the Customer Service Counter of The Orla Store to claim your personalized TAVO.',
  ],
  [2047, 'This card has a name on it. Please continue and enter the name as it is printed.'],
  [2048, 'This is a temporary card. Please continue and tell us about yourself.'],
])

/** A pattern from a request could run for ever, so the search has a time limit. */
function search(text: string, pattern: string, flags: string): RegExpExecArray | null {
  // A direct exec would block the whole process until it ended, whereas a script run through vm
  // can be stopped. An invalid pattern and a search that passes 200 ms both throw, so both end as
  // the same refusal.
  try {
    // The values enter as globals of the new context, not as part of the script's source, so
    // quotes and backslashes in a pattern need no escaping.
    return runInNewContext('new RegExp(pattern, flags).exec(text)', { text, pattern, flags }, { timeout: 200 })
  } catch {
    throw new Refusal('BadPattern', 'The text could not be searched.')
  }
}

/** Far more than the app needs. Without a limit, one request could hold the server up or use up its memory. */
const MAX_SIZE = 100_000

/**
 * Call it before the result is built. A size of exactly 100,000 passes and 100,001 is refused.
 */
function limitSize(size: number): void {
  if (size > MAX_SIZE) throw new Refusal('TooLarge', 'The text is too long.', 413)
}

export const answers = [
  answer(member.GetPromptMessages, ({ Id }) => {
    const Description = prompts.get(Id)
    // An unknown Id is not refused; the handler returns empty outputs.
    return Description === undefined
      ? {}
      : { Record: { PromptMessages: PromptMessagesRec({ Id, Description, Order: Id, Is_Active: true, Code: Id }) } }
  }),
  answer(member.ArticleVIITexts, () => ({
    Out1:
      'Orla Merit collects the personal data that a membership needs: the name, birth date, contact details and address that the member ' +
      'gives, the cards of the account, and the purchases for which points are earned or spent.',
    Out2:
      'The data serves to keep the account, to credit points, to answer inquiries and to choose the offers that the member has asked for. ' +
      'It is shared within the Service Group and with partners who work on its behalf, and with nobody else.',
    Out3:
      'The member may ask at any time to see, correct or delete the data, and may take back this consent. Data that the law requires to be ' +
      'kept is destroyed once that time is over.',
  })),

  answer(member.String_Split, ({ Text, Delimiters }) => {
    // Each delimiter goes over the whole text once more, so the product stands for the work.
    // Splitting 'a,b;;c' by ',;' first gives 'a' and 'b;;c', then 'a', 'b', '' and 'c'. Without
    // delimiters the text comes back as one piece.
    limitSize(Text.length * Delimiters.length)
    // Each character of `Delimiters` is a delimiter. Empty pieces are kept.
    const pieces = [...Delimiters].reduce((texts, delimiter) => texts.flatMap(text => text.split(delimiter)), [Text])
    return { List: pieces.map(Value => ({ Text: { Value } })) }
  }),
  answer(member.String_Join, ({ List, Separator }) => {
    const texts = List.map(({ Text }) => Text.Value)
    // Counts one separator per text, which is one more than join uses: 'a' and 'b' with ', ' count
    // as 6, although the result has 4 characters.
    limitSize(texts.reduce((size, text) => size + text.length + Separator.length, 0))
    return { Text: texts.join(Separator) }
  }),
  answer(member.Regex_Search, ({ Text, Pattern, IgnoreCase, MultiLine, SingleLine }) => {
    // There is no 'g' flag, so the first match is the one returned. IgnoreCase and SingleLine
    // together give 'is'.
    const found = search(Text, Pattern, `${IgnoreCase ? 'i' : ''}${MultiLine ? 'm' : ''}${SingleLine ? 's' : ''}`)
    // Tests the match object, not its text, so a pattern that matches the empty string still
    // counts as found.
    return found ? { Found: true, PatternResult: found[0], FirstIndex: found.index } : {}
  }),
]
