import { primaryNumber } from '@/core/cards'
import { BY_QUESTION } from '@/core/member'
import type { LocalUserInfoRec } from '@/model/local'
import { HOME_CODE } from '@/model/mobile'
import { MemberConsent } from '@/model/operations/signin'
import type { Part } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { PendingRec } from '@/ui/verify/pending'
import { askQuestion, drawQuestion, hasQuestion, verifyByCode } from '@/ui/verify/start'
import type { DetailsForm } from './DetailsForm'
import type { changeRequest } from './details'

interface Change extends ReturnType<typeof changeRequest> {
  /** Card numbers, joined by ";". */
  readonly cards: string
  readonly isMobileChanged: boolean
}

/** Records the consent, and opens the step that confirms and sends a change. A new mobile number always needs a code. */
export async function verifyChange(screen: Part, member: LocalUserInfoRec, form: DetailsForm, change: Change): Promise<void> {
  const { Email } = member
  const { Mobile } = form.details
  const pending = PendingRec({
    ReqType: 'MPD',
    Email,
    CardNumber: change.cards,
    MobileNumber: Mobile,
    Fname: (await LocalUserCards.Get(change.cards.slice(0, 16)))?.FirstName.toUpperCase() ?? '',
    MemUpdFields: change.FinalFields,
    MemUpdPrevData: change.FinalPrevData,
    MemUpdNewData: change.FinalNewData,
  })
  const question = await drawQuestion(screen.call, pending)
  await screen.call(MemberConsent, { email: Email, channel: 'Update Personal Details', tcver: '1' })

  if (!change.isMobileChanged && member.SecPreference === BY_QUESTION && hasQuestion(question))
    return askQuestion(screen, pending, question)

  if (screen.hasLeft()) return
  // The service takes a number without a country code as Philippine.
  const mobile = form.MobileCountryCode === HOME_CODE ? form.InputMobileNumber : Mobile
  return verifyByCode(screen, pending, { request: { cardnum: await primaryNumber(), mobile } })
}
