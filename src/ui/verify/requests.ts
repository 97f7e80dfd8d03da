import { withoutBlanks } from '@/core/cardFormat'
import {
  accountDetails,
  type Cards,
  cardIn,
  changingCards,
  markCardsOutdated,
  memberCards,
  refreshLater,
  UpdateLocalUserCardStorage,
} from '@/core/cards'
import { outcomeUnknown, pleaseRepeat, problemOf } from '@/core/lostAnswer'
import { DONE } from '@/model/memberService'
import {
  ActionAddCard,
  ActionPointsTransfer,
  ChangePasswordAction,
  ForgotEmail,
  LostCard,
  MemberData,
  MemberUpdateRealTime,
  SendEmailAC,
  SendEmailFGE,
  UpdateMobile,
} from '@/model/operations/verification'
import { handled, NO_REASON, UserException } from '@/runtime/errors'
import { openScreen } from '@/runtime/navigation'
import type { ScreenInputs, ScreenName } from '@/runtime/screens'
import { replyRefusal, type Sent, sendChange } from '@/runtime/sendChange'
import { type Call, callServer } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { programmeInMails, sendNotice } from './notices'
import { openMobile, storeMobile } from './openMobile'
import { openTransfer, pointsGone } from './openTransfer'
import { CHANGE_PASSWORD, type Verifier } from './pending'
import { registerAccount } from './registration'
import { sendResetLink } from './resetLink'
import { drawQuestion } from './start'

interface Reply {
  readonly MessageCode: string
  readonly MessageText: string
}

/** Ends the request and shows the server's message. The member stays on the screen. */
function refuse({ MessageText }: Reply): never {
  throw new UserException(MessageText || NO_REASON)
}

/** Runs a step after a finished operation. Its failure is only traced: the member must not think that the operation failed. */
const afterwards = <T>(action: () => Promise<T>) => handled('Verification.Afterwards', action)

/**
 * Opens the screen where the operation began, and removes the steps since then from the history. It opens even if the
 * member has gone back meanwhile, so they see the result and do not repeat the operation.
 */
const returnTo = <N extends ScreenName>(name: N, inputs: Partial<ScreenInputs<N>>) => openScreen(name, inputs, { insteadOf: name })

/**
 * Sends a change of the account's cards. They are fetched afterwards, whatever the answer was, and `isMade` finds the
 * change in them.
 */
async function changeCards(
  it: Verifier,
  send: () => Promise<{ Response: Reply }>,
  isMade?: (now: Cards) => boolean | undefined,
  isUrgent?: boolean,
): Promise<Sent<unknown>> {
  let fetching: ReturnType<typeof UpdateLocalUserCardStorage> | undefined
  const fetchCards = () => {
    fetching ??= UpdateLocalUserCardStorage(it.Email, it.call)
    return fetching
  }
  const sent = await sendChange(() => changingCards(send, isUrgent), {
    // These changes are confirmed by a code.
    refusal: answer => replyRefusal(answer, [DONE]),
    isMade: isMade && (async () => isMade(await fetchCards())),
  })
  await afterwards(fetchCards)
  // The server may still be making the change, so the cards must be fetched again.
  if (sent.outcome !== 'made') await afterwards(() => markCardsOutdated().then(refreshLater))
  return sent
}

/** Tier and first name of one card of an account; both are empty when the account does not have it. */
async function GetCardDetails(Email: string, iCardnumber: string) {
  const cards = await accountDetails(callServer, Email)
  const card = cards.length === 1 ? cards[0] : cards.find(({ CardNumber }) => CardNumber === iCardnumber)
  return { CardType: card?.CardType ?? '', CardFirstname: card?.FirstName ?? '' }
}

/** The server has some operations only under the question block's path. The code block needs them too. */
const callFromQuestion: Call = (operation, inputs) => callServer(operation, inputs, { place: 'Common/SecurityQuestionsBlock' })

/** For each request type: the operation that follows an accepted code or answer, and the screen it leads to. */
const requests = {
  // ---- While signing in

  async UM(it) {
    const sent = await sendChange(() => it.call(UpdateMobile, { mobile: it.MobileNumber, email: it.Email }))
    if (sent.outcome !== 'made')
      throw new UserException(problemOf(sent, pleaseRepeat('your mobile number was saved', 'send a new code and confirm it again')))
    it.reportOutcome('success', 'You have successfully updated your mobile number.', it.VerificationAccepted)
  },

  // ---- Cards and points

  async PT(it) {
    const { PtDestCardNo, PtAmount, Email } = it
    const source = withoutBlanks(it.CardNumber)
    const fail = (FailedMessage: string) => returnTo('PTScreen', { PopUpBoolean: true, FailedMessage, isAmountSuccess: '0' })
    // Only the server's balance can show later whether the points have left the card.
    const quickly: Call = (operation, inputs) => it.call(operation, inputs, { timeout: settings.tillTimeout })
    const before = await handled('Verification.FetchBalance', () => UpdateLocalUserCardStorage(Email, quickly))
    const balance = before && cardIn(before, source)?.Balance
    if (balance === undefined) return fail('Your balance could not be fetched, so no points were transferred. Please try again later.')
    await openTransfer.keep({ card: source, balance, destination: PtDestCardNo, points: PtAmount })
    const isMade = (now: Cards) => {
      const left = cardIn(now, source)?.Balance
      if (!left) return undefined
      const gone = pointsGone(balance, left)
      if (gone === pointsGone(PtAmount, '0')) return true
      return gone === 0 ? false : undefined
    }
    const transfer = { email: Email, ptsrccardnum: source, ptdestcardnum: PtDestCardNo, amounttotrans: PtAmount }
    const send = () => it.call(ActionPointsTransfer, { ...transfer, encpin: settings.PointsTransferPin })
    const sent = await changeCards(it, send, isMade)
    if (sent.outcome !== 'made') {
      if (sent.outcome === 'refused') await afterwards(() => openTransfer.end())
      return fail(problemOf(sent, outcomeUnknown('the points were transferred', 'your balance and your history')))
    }
    await returnTo('PTScreen', {
      isTransferSuccess: true,
      isSrcCardNoSuccess: source,
      isDescCardNoSuccess: PtDestCardNo,
      isAmountSuccess: PtAmount,
    })
    await afterwards(() => openTransfer.end())
  },

  async LC(it) {
    const cardnum = withoutBlanks(it.CardNumber)
    const isBlocked = (cards: Cards) => cardIn(cards, cardnum)?.CardStatus === '3'
    const wasBlocked = isBlocked(await memberCards())
    const send = () => it.call(LostCard, { cardnum, email: it.Email })
    const sent = await changeCards(it, send, now => isBlocked(now) && !wasBlocked, true)
    if (sent.outcome !== 'made') {
      return returnTo('BlockCard', { IsFailed: true, FailedMessage: problemOf(sent, outcomeUnknown('the card was blocked', 'your cards')) })
    }
    await afterwards(() => sendNotice(it, 'lostCard'))
    return returnTo('BlockCard', { IsSuccess: true, BlockedCardNo: cardnum })
  },

  async AC(it) {
    const { Email } = it
    const cardnum = withoutBlanks(it.CardNumber)
    const send = () => it.call(ActionAddCard, { cardnum, cardname: it.CardName, email: Email })
    const sent = await changeCards(it, send, now => cardIn(now, cardnum) !== undefined)
    if (sent.outcome === 'refused') throw new UserException(sent.reason)
    if (sent.outcome === 'unknown') {
      const FailedMessage = problemOf(sent, outcomeUnknown('the card was added', 'your cards'))
      return openScreen('UpdateProfile', { ShowFailed: true, FailedMessage }, { insteadOf: 'AddCard' })
    }
    await afterwards(async () => {
      const { CardType, CardFirstname } = await GetCardDetails(Email, cardnum)
      await it.call(SendEmailAC, {
        To: Email,
        From: settings.MailSenderAddress,
        Cardnumber: cardnum,
        CardType: programmeInMails(CardType),
        RecipientFirstname: CardFirstname,
      })
    })
    const SuccessMessage = 'Your card is successfully registered in this account.'
    return openScreen('UpdateProfile', { SuccessMessage, Cardno: cardnum }, { insteadOf: 'AddCard' })
  },

  /** The account page asks once more, then removes the card. */
  async UC(it) {
    // This announces the removal. An account without questions gets a refusal, and may remove its cards all the same.
    await drawQuestion(it.call, it)
    // Whether this is the last card decides on the question, and a card may have been added or removed elsewhere.
    await UpdateLocalUserCardStorage(it.Email, it.call)
    return returnTo('CardDetails', { ShowModulePopup: true, ModuleName: 'removecard', CardNumberParam: withoutBlanks(it.CardNumber) })
  },

  // ---- Account and personal data

  async MPD(it) {
    const change = { cardnum: withoutBlanks(it.CardNumber), fields: it.MemUpdFields, previous: it.MemUpdPrevData, new: it.MemUpdNewData }
    const [Cardno = ''] = change.cardnum.split(';')
    const isNewMobile = it.MemUpdFields.split(';').includes('Mobile')
    if (isNewMobile) await openMobile.keep({ card: Cardno, mobile: it.MobileNumber })
    // The cards on the phone hold the birth date and gender too.
    const sent = await changeCards(it, () => it.call(MemberUpdateRealTime, { ...change, emailadd: it.Email }))
    if (isNewMobile && sent.outcome === 'made') await storeMobile(it.MobileNumber)
    if (sent.outcome === 'made') return returnTo('UpdateProfile', { Cardno, ShowSuccess: true, NewMobile: it.MobileNumber })
    // The profile fetches the data anew, and so finds out whether the change was made after all.
    const FailedMessage = problemOf(sent, outcomeUnknown('your details were changed', 'them'))
    return returnTo('UpdateProfile', { Cardno, hasDraft: true, ShowFailed: true, FailedMessage })
  },

  async [CHANGE_PASSWORD](it) {
    const sent = await sendChange(() => it.call(ChangePasswordAction, { Email: it.Email, Password: it.Password, Firstname: it.Fname }))
    if (sent.outcome === 'refused') throw new UserException(sent.reason)
    if (sent.outcome === 'unknown') {
      const FailedMessage = problemOf(sent, outcomeUnknown('your password was changed', 'your mail'))
      return returnTo('ChangePassword', { Email: it.Email, FailedMessage })
    }
    return it.OnCorrectSQ ? it.OnCorrectSQ() : returnTo('ChangePassword', { Email: it.Email, SuccessChangePass: true })
  },

  ACCPAGE: it => it.back(),

  // ---- Forgotten address or password

  async FGEMAIL(it) {
    const cardnum = it.CardNumber
    // After the proof, the server returns the address unmasked.
    const { Response: found } = await callFromQuestion(ForgotEmail, { cardnum })
    const { Email } = found.MemberDetails
    if (Email === '') refuse(found)
    const { Response: member } = await callFromQuestion(MemberData, { cardnum })
    // The sign-in shows the address, so a lost answer does not matter.
    await sendChange(() =>
      it.call(SendEmailFGE, { To: Email, From: settings.MailSenderAddress, FirstName: member.MemberDetails.FirstName }),
    )
    it.reportOutcome('success', 'Your user account has been successfully recovered.', () => returnTo('Login', { FCEmail: Email }))
  },

  FGPW: it => sendResetLink(it, it.Email, it.Fname, callFromQuestion),

  // ---- Registration and online application

  REG1(it) {
    const inputs = { TAVOType: it.TAVOType, CardNumberStep1: it.CardNumber, NameOnCard: it.CardName, ReqMobile: it.MobileNumber }
    return it.open('RegStep3', inputs, { insteadOf: 'RegOTP' })
  },

  REG2(it) {
    const { Email, Password, CardNumber, MobileNumber, Fname } = it
    return registerAccount(it, { Email, Password, CardNumber, FormatedBday: it.Bday, CardExpiryVar: it.CardExpiry, MobileNumber, Fname })
  },

  OS: it => it.open('IPAY88', { URL: it.MemUpdFields, Request: it.MemUpdPrevData }, { insteadOf: 'OSOneTimePassword' }),
} satisfies Readonly<Record<string, (it: Verifier) => unknown>>

export type RequestType = keyof typeof requests

const isRequestType = (ReqType: string): ReqType is RequestType => Object.hasOwn(requests, ReqType)

export async function finish(it: Verifier): Promise<void> {
  // The member went back before the operation started, so it is not started.
  if (it.hasLeft()) return

  const { ReqType } = it
  if (!isRequestType(ReqType)) throw new UserException('Invalid Request Type')
  const request: (it: Verifier) => unknown = requests[ReqType]
  await it.busy(() => request(it), { outlivesScreen: true })
}
