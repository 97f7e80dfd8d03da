import { BY_QUESTION } from '@/core/member'
import type { LocalUserInfoRec } from '@/model/local'
import { CODE_DONE } from '@/model/memberService'
import { MemberConsent } from '@/model/operations/signin'
import { OTPGen } from '@/model/operations/verification'
import type { Part } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { PendingRec } from '@/ui/verify/pending'
import { drawQuestion } from '@/ui/verify/start'
import type { DetailsForm } from './DetailsForm'
import { HOME_CODE } from './DetailsForm'
import type { changeRequest } from './details'

interface Change extends ReturnType<typeof changeRequest> {
  /** Card numbers, joined by ";". */
  readonly cards: string
  readonly isMobileChanged: boolean
}

/** Records the consent, and opens the step that confirms and sends a change. A new mobile number always needs a code. */
export async function verifyChange(screen: Part, member: LocalUserInfoRec, form: DetailsForm, change: Change): Promise<void> {
  const { Email } = member
  const { cards, FinalFields, FinalPrevData, FinalNewData } = change
  const { Mobile } = form.details
  const FName = (await LocalUserCards.Get(cards.slice(0, 16)))?.FirstName.toUpperCase() ?? ''
  const question = await drawQuestion(screen.call, PendingRec({ ReqType: 'MPD', Email }))
  await screen.call(MemberConsent, { email: Email, channel: 'Update Personal Details', tcver: '1' })

  // Without a question every answer would be wrong, and the account would end up blocked.
  if (!change.isMobileChanged && member.SecPreference === BY_QUESTION && question.SQId !== '') {
    return screen.open('AccountSecurityQuestions', {
      ReqType: 'MPD',
      RandomSecQuestion: question.RandomQuestion,
      SecQId: question.SQId,
      CardNoToBlock: cards,
      MobileNo: Mobile,
      RegEmail: Email,
      FName,
      MemUpdFields: FinalFields,
      MemUpdPrevData: FinalPrevData,
      MemUpdNewData: FinalNewData,
    })
  }

  if (screen.hasLeft()) return
  // The service takes a number without a country code as Philippine.
  const mobile = form.MobileCountryCode === HOME_CODE ? form.InputMobileNumber : Mobile
  const { Response } = await screen.call(OTPGen, { cardnum: member.PrimaryCard, mobile })
  if (Response.MessageCode !== CODE_DONE) return screen.feedback('error', Response.MessageText)
  return screen.open('OneTimePassword', {
    RequestType: 'MPD',
    CardNumber: cards,
    MobileNumber: Mobile,
    RegisteredEmail: Email,
    FName,
    UpdMemFields: FinalFields,
    UpdMemPrevData: FinalPrevData,
    UpdMemNewData: FinalNewData,
  })
}
