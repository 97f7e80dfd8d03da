import { withoutBlanks } from '@/core/cardFormat'
import { loginEmail } from '@/core/loginEmail'
import { BY_CODE, memberRow } from '@/core/member'
import type { SecurityQuestionRandomAPIRec } from '@/model/memberService'
import { CODE_DONE, DONE } from '@/model/memberService'
import type { Inputs } from '@/model/operation'
import { OTPGen, SecurityQuestionRandom } from '@/model/operations/verification'
import type { Part } from '@/runtime/part'
import type { Call } from '@/runtime/server'
import { CHANGE_PASSWORD, PendingRec } from './pending'

/** The screen or block that wants an operation confirmed. */
type Starter = Pick<Part, 'call' | 'open' | 'feedback'>

/** The remarks name the card in requests about a card. */
const remarksOf = ({ ReqType, CardNumber }: PendingRec) => (['UC', 'LC', 'AC'].includes(ReqType) ? withoutBlanks(CardNumber) : '-')

/** Picks one of the account's questions at random. */
export async function drawQuestion(call: Call, it: PendingRec, remarks = remarksOf(it)) {
  const { Response } = await call(SecurityQuestionRandom, { email: it.Email, reqtype: it.ReqType, remarks })
  return Response
}

/** Replaces the server's text when the code for removing a card is refused. */
export const REMOVAL_CODE_REFUSED = 'An Error occured when generating OTP. Please try again.'

interface CodeOptions {
  /** The card and number that the code is requested with, where they are not those of the operation. */
  readonly request?: Partial<Inputs<typeof OTPGen>>
  /** Shown in place of the server's text if no code is sent. */
  readonly refusal?: string
}

/** Requests a code, and opens the screen that asks for it. */
export async function verifyByCode(from: Starter, it: PendingRec, { request, refusal }: CodeOptions = {}): Promise<void> {
  const { ReqType, MobileNumber, CardNumber, Email, Fname } = it
  // These screens request their code themselves.
  if (ReqType === CHANGE_PASSWORD) {
    return from.open('ChangePassOTP', { RequestType: ReqType, MobileNumber, CardNumber, Email, Firstname: Fname, Password: it.Password })
  }
  if (ReqType.startsWith('FG'))
    return from.open('FCOTP', { Type: ReqType, CardNumber, EmailAddress: Email, MobileNumber, FirstName: Fname })
  const { Response } = await from.call(OTPGen, { cardnum: withoutBlanks(CardNumber), mobile: MobileNumber, ...request })
  if (Response.MessageCode !== CODE_DONE) return from.feedback('error', refusal ?? Response.MessageText)
  if (ReqType === 'PT') {
    const { PtDestCardNo: PTDestCardNo, PtAmount: PTAmount } = it
    return from.open('PTOTP', { PTSrcCardNo: CardNumber, PTDestCardNo, PTAmount, RegEmail: Email, MobileNumber })
  }
  return from.open('OneTimePassword', {
    RequestType: ReqType,
    MobileNumber,
    CardNumber,
    RegisteredEmail: Email,
    CardName: it.CardName,
    FName: Fname,
    UpdMemFields: it.MemUpdFields,
    UpdMemPrevData: it.MemUpdPrevData,
    UpdMemNewData: it.MemUpdNewData,
  })
}

/** Picks a security question at random, and opens the step that asks it. */
async function verifyByQuestion(from: Starter, it: PendingRec): Promise<void> {
  const drawn = await drawQuestion(from.call, it)
  return drawn.MessageCode === DONE ? askQuestion(from, it, drawn) : from.feedback('error', drawn.MessageText)
}

/** Opens the step that asks a drawn question. */
export function askQuestion(from: Starter, it: PendingRec, drawn: SecurityQuestionRandomAPIRec): Promise<void> {
  const { ReqType, MobileNumber, CardNumber, Email, Fname, Password } = it
  const { SQId, RandomQuestion: RandomSecQuestion } = drawn
  if (ReqType === CHANGE_PASSWORD) {
    return from.open('ChangePassSecQuestion', { ReqType, RandomSecQuestion, SecQId: SQId, RegEmail: Email, Password, FName: Fname })
  }
  if (ReqType === 'PT') {
    return from.open('PTSecurityQuestions', {
      PTType: ReqType,
      PtsTransSrcCard: CardNumber,
      PtsTransDestCard: it.PtDestCardNo,
      PtsTransAmount: it.PtAmount,
      RegEmailAddress: Email,
      MobileNumber,
      RandomSecQuestion,
      SecQuestId: SQId,
    })
  }
  return from.open('AccountSecurityQuestions', {
    ReqType,
    // Removing a card needs both the answer and a code.
    WithOTP: ReqType === 'UC' ? 'True' : '',
    RandomSecQuestion,
    SecQId: SQId,
    CardNoToBlock: CardNumber,
    MobileNo: MobileNumber,
    RegEmail: Email,
    CardName: it.CardName,
    FName: Fname,
    MemUpdFields: it.MemUpdFields,
    MemUpdPrevData: it.MemUpdPrevData,
    MemUpdNewData: it.MemUpdNewData,
  })
}

/**
 * Starts the verification of an operation for the signed-in member: by their preferred method, unless `by` names one.
 * Address and mobile number default to the member's own. Call it inside `busy`. A refusal is shown as a message.
 */
export async function startVerification(
  from: Starter,
  operation: Partial<PendingRec> & Pick<PendingRec, 'ReqType'>,
  by?: 'code' | 'question',
): Promise<void> {
  const Email = await loginEmail()
  const member = await memberRow()
  const it = PendingRec({ Email, MobileNumber: member?.MobileNo ?? '', ...operation })
  if ((by ?? (member?.SecPreference === BY_CODE ? 'code' : 'question')) === 'question') return verifyByQuestion(from, it)
  return verifyByCode(from, it, { refusal: it.ReqType === 'UC' ? REMOVAL_CODE_REFUSED : undefined })
}
