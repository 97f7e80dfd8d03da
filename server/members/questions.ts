import { randomInt } from 'node:crypto'
import type { CallContext } from '@server/dispatch'
import { Refusal } from '@server/refusal'
import { SecurityDetailsRec, SecurityQuestionRandomAPIRec } from '@/model/memberService'
import { comparable } from '@/model/texts'
import { cardNumbers } from './cards'
import { encrypt } from './encryption'
import { DONE, refused } from './envelope'
import type { Account } from './records'
import { accountByEmail, memberOf, ownOrRecoveredAccount } from './rights'
import { hashSecret } from './secrets'

/** The security questions to choose from. Never change the id of a question. */
export const questions: readonly SecurityDetailsRec[] = [
  'What was the name of your first pet?',
  'In which town did your parents meet?',
  'What was the name of your favourite teacher?',
  'What was the first concert you went to?',
  'What did you want to be when you were a child?',
  'What is the middle name of your oldest cousin?',
  'What was the street of your first home?',
  'What was the first dish you learned to cook?',
  'What was the name of your first school?',
  'What was the colour of your first bicycle?',
].map((Question, at) => SecurityDetailsRec({ QRank: String(at + 1), QId: String(at + 1), Question }))

export const questionOf = (id: string) => questions.find(({ QId }) => QId === id)?.Question ?? ''

/** Chosen questions as an account stores them: by rank, with hashed answers. Refuses a missing answer and a repeated question. */
export function hashedQuestions(chosen: readonly { id: string; answer: string }[]): Account['questions'] {
  const isComplete = chosen.every(({ id, answer }) => questionOf(id) && comparable(answer))
  if (!isComplete || new Set(chosen.map(({ id }) => id)).size < chosen.length) {
    throw new Refusal('Incomplete', 'Please choose three different questions and answer each of them.')
  }
  return new Map(chosen.map(({ id, answer }, at) => [String(at + 1), { id, answer: hashSecret(comparable(answer)) }]))
}

/**
 * Picks one of the account's questions at random, encrypted, and notes which operation a right answer will allow.
 * `remarks` holds a card number, or "-".
 */
export function drawQuestion(context: CallContext, email: string, requestType: string, remarks = '-') {
  const { world, session } = context
  if (!memberOf(context) && !ownOrRecoveredAccount(context, email)) session.state.recovery = accountByEmail(world, email)
  const cards = /^[\d ,;]+$/.test(remarks) ? cardNumbers(remarks) : undefined
  session.state.question = { purpose: requestType.startsWith('FG') ? 'FG' : requestType || '-', cards }
  const ids = [...(ownOrRecoveredAccount(context, email)?.questions.values() ?? [])].map(({ id }) => id)
  const id = ids[randomInt(ids.length || 1)]
  return id ? { RandomQuestion: encrypt(questionOf(id)), SQId: encrypt(id) } : undefined
}

/** A drawn question as the member service's reply. */
export function randomQuestionReply(context: CallContext, Email: string, RequestType: string, Remarks: string) {
  const drawn = drawQuestion(context, Email, RequestType, Remarks)
  const outcome = drawn ? { ...DONE, ...drawn } : refused('This account has no security questions.')
  return SecurityQuestionRandomAPIRec({ Email, RequestType, Remarks, ...outcome })
}
