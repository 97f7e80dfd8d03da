import { withoutBlanks } from '@/core/cardFormat'
import { loginEmail } from '@/core/loginEmail'
import { BY_CODE, memberRow } from '@/core/member'
import type { SecurityQuestionRandomAPIRec } from '@/model/memberService'
import { CODE_DONE } from '@/model/memberService'
import type { Inputs } from '@/model/operation'
import { OTPGen, SecurityQuestionRandom } from '@/model/operations/verification'
import type { Part } from '@/runtime/part'
import type { Call } from '@/runtime/server'
import { numberForCodes } from './openMobile'
import { CHANGE_PASSWORD, PendingRec } from './pending'
import type { RequestType } from './requests'
import { inputsOf } from './stepInputs'

/** The screen or block that wants an operation confirmed. */
type Starter = Pick<Part, 'call' | 'open' | 'feedback'>

/** The remarks name the card in requests about a card. */
const remarksOf = ({ ReqType, CardNumber }: PendingRec) => (['UC', 'LC', 'AC'].includes(ReqType) ? withoutBlanks(CardNumber) : '-')

/** Picks one of the account's questions at random. */
export async function drawQuestion(call: Call, it: PendingRec, remarks = remarksOf(it)) {
  const { Response } = await call(SecurityQuestionRandom, { email: it.Email, reqtype: it.ReqType, remarks })
  return Response
}

/** An account without questions gets a code instead. Every answer would count as wrong, and block the account. */
export const hasQuestion = ({ RandomQuestion, SQId }: SecurityQuestionRandomAPIRec) => RandomQuestion !== '' && SQId !== ''

/** Replaces the server's text when the code for removing a card is refused. */
export const REMOVAL_CODE_REFUSED = 'An Error occured when generating OTP. Please try again.'

interface CodeOptions {
  /** The card and number that the code is requested with, where they are not those of the operation. */
  readonly request?: Partial<Inputs<typeof OTPGen>>
  /** Shown in place of the server's text if no code is sent. */
  readonly refusal?: string
}

/** Requests a code, and opens the screen that asks for it. */
export async function verifyByCode(from: Starter, operation: PendingRec, { request, refusal }: CodeOptions = {}): Promise<void> {
  const { ReqType, CardNumber } = operation
  // Also when the number itself is changed again: the new note would replace one that is still open.
  const known = await numberForCodes(operation.MobileNumber)
  // Who changes personal data gets the code at the number in that form, which may be new.
  const MobileNumber = ReqType === 'MPD' ? operation.MobileNumber : known
  const it = { ...operation, MobileNumber }
  // These screens request their code themselves.
  if (ReqType === CHANGE_PASSWORD) return from.open('ChangePassOTP', inputsOf('ChangePassOTP', it))
  if (ReqType.startsWith('FG')) return from.open('FCOTP', inputsOf('FCOTP', it))
  const { Response } = await from.call(OTPGen, { cardnum: withoutBlanks(CardNumber), mobile: MobileNumber, ...request })
  if (Response.MessageCode !== CODE_DONE) return from.feedback('error', refusal ?? Response.MessageText)
  if (ReqType === 'PT') return from.open('PTOTP', inputsOf('PTOTP', it))
  return from.open('OneTimePassword', inputsOf('OneTimePassword', it))
}

/** Opens the step that asks a drawn question. */
export function askQuestion(from: Starter, it: PendingRec, drawn: SecurityQuestionRandomAPIRec): Promise<void> {
  const { SQId: SecQId, RandomQuestion: RandomSecQuestion } = drawn
  if (it.ReqType === CHANGE_PASSWORD) {
    return from.open('ChangePassSecQuestion', { ...inputsOf('ChangePassSecQuestion', it), RandomSecQuestion, SecQId })
  }
  if (it.ReqType === 'PT') {
    return from.open('PTSecurityQuestions', { ...inputsOf('PTSecurityQuestions', it), RandomSecQuestion, SecQuestId: SecQId })
  }
  // Removing a card needs both the answer and a code.
  const WithOTP = it.ReqType === 'UC' ? 'True' : ''
  return from.open('AccountSecurityQuestions', { ...inputsOf('AccountSecurityQuestions', it), RandomSecQuestion, SecQId, WithOTP })
}

/**
 * Starts the verification of an operation for the signed-in member: by their preferred method, unless `by` names one.
 * Address and mobile number default to the member's own. Call it inside `busy`. A refusal is shown as a message.
 */
export async function startVerification(
  from: Starter,
  operation: Partial<PendingRec> & { readonly ReqType: RequestType },
  by?: 'code' | 'question',
): Promise<void> {
  const Email = await loginEmail()
  const member = await memberRow()
  const it = PendingRec({ Email, MobileNumber: member?.MobileNo ?? '', ...operation })
  if ((by ?? (member?.SecPreference === BY_CODE ? 'code' : 'question')) === 'question') {
    const drawn = await drawQuestion(from.call, it)
    if (hasQuestion(drawn)) return askQuestion(from, it, drawn)
    if (it.MobileNumber === '') return from.feedback('error', drawn.MessageText)
  }
  return verifyByCode(from, it, { refusal: it.ReqType === 'UC' ? REMOVAL_CODE_REFUSED : undefined })
}
