import { accountDetails, storeCards, UpdateLocalUserCardStorage } from '../../core/cards'
import { GetDevicePlatform } from '../../core/device'
import { DONE } from '../../model/memberService'
import {
  ActionAddCard,
  ActionPointsTransfer,
  ChangePasswordAction,
  ForgotEmail,
  LostCard,
  MemberData,
  MemberUpdateRealTime,
  RegAccount,
  SendEmailAC,
  SendEmailCU_FG,
  SendEmailFGE,
  UpdateMobile,
} from '../../model/operations/verification'
import { handled, UserException } from '../../runtime/errors'
import { waiting } from '../../runtime/feedback'
import { openScreen, type ScreenInputs, type ScreenName } from '../../runtime/navigation'
import { type Call, callServer } from '../../runtime/server'
import { settings } from '../../runtime/settings'
import { tellOutcome } from '../shell/outcome'
import { sendNotice } from './notices'
import { CHANGE_PASSWORD, success, type Verifier, withoutBlanks } from './pending'
import { drawQuestion } from './start'

interface Reply {
  readonly MessageCode: string
  readonly MessageText: string
}

const isDone = ({ MessageCode }: Reply) => MessageCode === DONE

/** Ends the request with the server's words; the member stays. */
function refuse({ MessageText }: Reply): never {
  throw new UserException(MessageText || 'This could not be done. Please try again later.')
}

/** What follows a finished operation: its failure must not look as if the operation had failed, or the member does it twice. */
const afterwards = (action: () => Promise<void>) => handled('Verification.Afterwards', action, () => {})

/**
 * Back to where the operation was begun; the steps in between leave the history. The outcome shows also to
 * somebody who has pressed the back key meanwhile, or they do it twice.
 */
const returnTo = <N extends ScreenName>(name: N, inputs: Partial<ScreenInputs<N>>) => openScreen(name, inputs, { insteadOf: name })

/** What is done for each type of request once the member has proven to be themselves, by a code or by an answer, and where it leads. */
const requests: Readonly<Record<string, (it: Verifier) => unknown>> = {
  // ---- While signing in

  async UM(it) {
    const { Response } = await it.call(UpdateMobile, { mobile: it.MobileNumber, email: it.Email })
    // This reply need not have a code.
    if (Response.MessageCode !== '' && !isDone(Response)) refuse(Response)
    tellOutcome(it, success('You have successfully updated your mobile number.', it.VerificationAccepted))
  },

  // ---- Cards and points

  async PT(it) {
    const { PtDestCardNo, PtAmount, Email } = it
    const source = withoutBlanks(it.CardNumber)
    const { Response } = await it.call(ActionPointsTransfer, {
      email: Email,
      ptsrccardnum: source,
      ptdestcardnum: PtDestCardNo,
      amounttotrans: PtAmount,
      encpin: settings.PointsTransferPin,
    })
    if (!isDone(Response)) {
      return returnTo('PTScreen', { PopUpBoolean: true, FailedMessage: Response.MessageText, isAmountSuccess: '0' })
    }
    await afterwards(() => UpdateLocalUserCardStorage(Email))
    return returnTo('PTScreen', {
      isTransferSuccess: true,
      isSrcCardNoSuccess: source,
      isDescCardNoSuccess: PtDestCardNo,
      isAmountSuccess: PtAmount,
    })
  },

  async LC(it) {
    const cardnum = withoutBlanks(it.CardNumber)
    const { Response } = await it.call(LostCard, { cardnum, email: it.Email })
    if (!isDone(Response)) return returnTo('BlockCard', { IsFailed: true, FailedMessage: Response.MessageText })
    await afterwards(async () => {
      await UpdateLocalUserCardStorage(it.Email)
      await sendNotice(it, 'lostCard')
    })
    return returnTo('BlockCard', { IsSuccess: true, BlockedCardNo: cardnum })
  },

  async AC(it) {
    const { Email } = it
    const cardnum = withoutBlanks(it.CardNumber)
    const { Response } = await it.call(ActionAddCard, { cardnum, cardname: it.CardName, email: Email })
    if (!isDone(Response)) refuse(Response)
    await afterwards(async () => {
      const cards = await accountDetails(it.call, Email)
      await storeCards(cards, Email)
      const card = cards.find(({ CardNumber }) => CardNumber === cardnum)
      await it.call(SendEmailAC, {
        To: Email,
        From: settings.MailSenderAddress,
        Cardnumber: cardnum,
        CardType: card?.CardType === '1' ? 'Orla Merit' : 'Orla Vadidevi',
        RecipientFirstname: card?.FirstName ?? '',
      })
    })
    // The profile shows any message that comes with `ShowFailed`.
    const FailedMessage = 'Your card is successfully registered in this account.'
    return openScreen('UpdateProfile', { ShowFailed: true, FailedMessage, Cardno: cardnum }, { insteadOf: 'AddCard' })
  },

  /** The account page asks once more, then removes the card. */
  async UC(it) {
    const drawn = await drawQuestion(it.call, it)
    if (!isDone(drawn)) refuse(drawn)
    return returnTo('CardDetails', { ShowModulePopup: true, ModuleName: 'removecard', CardNumberParam: withoutBlanks(it.CardNumber) })
  },

  // ---- Account and personal data

  async MPD(it) {
    const { Response } = await it.call(MemberUpdateRealTime, {
      cardnum: withoutBlanks(it.CardNumber),
      fields: it.MemUpdFields,
      previous: it.MemUpdPrevData,
      new: it.MemUpdNewData,
      emailadd: it.Email,
    })
    const outcome = isDone(Response)
      ? { ShowSuccess: true, NewMobile: it.MobileNumber }
      : { ShowFailed: true, FailedMessage: Response.MessageText }
    return returnTo('UpdateProfile', outcome)
  },

  async [CHANGE_PASSWORD](it) {
    await it.call(ChangePasswordAction, { Email: it.Email, Password: it.Password, Firstname: it.Fname })
    return returnTo('ChangePassword', { Email: it.Email, SuccessChangePass: true })
  },

  ACCPAGE: it => it.back(),

  // ---- Forgotten address or password

  async FGEMAIL(it) {
    const cardnum = it.CardNumber
    // The server knows the next two under the path of this block alone.
    const call: Call = (operation, inputs) => callServer(operation, inputs, { place: 'Common/SecurityQuestionsBlock' })
    // Only now it gives the whole address.
    const { Response: found } = await call(ForgotEmail, { cardnum })
    const { Email } = found.MemberDetails
    if (Email === '') refuse(found)
    const { Response: member } = await call(MemberData, { cardnum })
    await it.call(SendEmailFGE, { To: Email, From: settings.MailSenderAddress, FirstName: member.MemberDetails.FirstName })
    tellOutcome(
      it,
      success('Your user account has been successfully recovered.', () => returnTo('Login', { FCEmail: Email })),
    )
  },

  async FGPW(it) {
    await it.call(SendEmailCU_FG, {
      ...SendEmailCU_FG.inputs(),
      From: settings.MailSenderAddress,
      To: it.Email,
      Subject: 'Password Reset Link',
      Template: 'FPW',
      FirstName: it.Fname,
      Platform: await GetDevicePlatform(),
    })
    const text = 'To proceed with your request, please click the link sent to your registered email address.'
    tellOutcome(
      it,
      success(text, () => returnTo('Login', {})),
    )
  },

  // ---- Registration and online application

  REG1(it) {
    const inputs = { TAVOType: it.TAVOType, CardNumberStep1: it.CardNumber, NameOnCard: it.CardName }
    return it.open('RegStep3', inputs, { insteadOf: 'RegOTP' })
  },

  async REG2(it) {
    await it.call(RegAccount, {
      Email: it.Email,
      Password: it.Password,
      CardNumber: it.CardNumber,
      FormatedBday: it.Bday,
      CardExpiryVar: it.CardExpiry,
      MobileNumber: it.MobileNumber,
      Fname: it.Fname,
      Platform: await GetDevicePlatform(),
    })
    const text =
      'Thank you for your interest to register in the Orla Merit website. To complete your registration, please click the link sent to your email address.'
    tellOutcome(
      it,
      success(text, () => openScreen('Login', {}, { insteadOf: ['Login', 'RegStep1'] })),
    )
  },

  OS: it => it.open('IPAY88', { URL: it.MemUpdFields, Request: it.MemUpdPrevData }, { insteadOf: 'OSOneTimePassword' }),
}

export async function finish(it: Verifier): Promise<void> {
  // Who has gone back before anything was begun has changed their mind.
  if (it.isLeft()) return
  // The type can come from an address.
  const request = Object.hasOwn(requests, it.ReqType) ? requests[it.ReqType] : undefined
  if (!request) throw new UserException('Invalid Request Type')
  // Who goes back meanwhile still waits, or they begin it anew.
  await waiting(async () => request(it))
}
