import { TrackLayoutScreen } from '@/core/analytics'
import { HOTLINE_TEXT } from '@/core/hotline'
import { memberRow } from '@/core/member'
import { email, integer, phoneNumber, secret, text } from '@/model/fields'
import { CODE_DONE } from '@/model/memberService'
import { PasswordChangeCode, RecoveryCode, RecoveryQuestion, RegistrationCode } from '@/model/operations/verification'
import { openScreen } from '@/runtime/navigation'
import { type Part, Screen } from '@/runtime/part'
import { CHANGE_PASSWORD } from '@/ui/verify/pending'
import type { RequestType } from '@/ui/verify/requests'

/**
 * The screens on which a member confirms an operation. Each passes its inputs to a verification block. No input comes
 * from an address, and each screen accepts only the request types of its own journey. Without its inputs, for example
 * after a reload, it opens the screen where that journey starts.
 */

const ACCOUNT_REQUESTS: readonly string[] = ['LC', 'UC', 'AC', 'MPD'] satisfies RequestType[]
const RECOVERY_REQUESTS = ['FGEMAIL', 'FGPW']

/** Without a request type, the screen was reloaded. A wrong one is a mistake in the code, and must not go unnoticed. */
async function checkAccountRequest(screen: Part, ReqType: string): Promise<void> {
  if (ACCOUNT_REQUESTS.includes(ReqType)) return
  await screen.open('CardDetails')
  if (ReqType !== '') throw new Error(`"${ReqType}" is missing in ACCOUNT_REQUESTS of flows/verify/steps.ts.`)
}

// ---- By a code that the screen before has requested

export class OneTimePassword extends Screen('AccountPage', 'OneTimePassword', {
  RequestType: text(),
  MobileNumber: phoneNumber(),
  CardNumber: secret(),
  RegisteredEmail: email(),
  CardName: text(),
  FName: text(),
  UpdMemFields: text(),
  UpdMemPrevData: secret(),
  UpdMemNewData: secret(),
  WithSecQuestions: text(),
}) {
  override OnInitialize() {
    return checkAccountRequest(this, this.RequestType)
  }
}

export class AccountSmsCode extends Screen('AccountPage', 'AccountSmsCode', { MobileNumber: phoneNumber() }) {
  override async OnInitialize() {
    this.MobileNumber ||= (await memberRow())?.MobileNo ?? ''
  }
}

export class PTOTP extends Screen('PointsTransfer', 'PTOTP', {
  PTSrcCardNo: secret(),
  PTDestCardNo: secret(),
  PTAmount: text(),
  RegEmail: email(),
  MobileNumber: phoneNumber(),
}) {
  override OnInitialize() {
    if (this.PTSrcCardNo === '') return this.open('PTScreen')
  }
}

export class OSOneTimePassword extends Screen(
  'OnlineSelling',
  'OSOneTimePassword',
  {
    InIPayURL: secret(),
    InRemarks: text(),
    InMobile: text(),
    InResult: text(),
  },
  { guests: true },
) {
  override OnInitialize() {
    if (this.InIPayURL === '') return this.open('OSScreen')
  }
}

// ---- By a code that the screen requests itself

const isSent = (Response: string) => Response === CODE_DONE

export class RegOTP extends Screen(
  'Registration',
  'RegOTP',
  {
    Step: integer(),
    MobileNumber: text(),
    CardNumber: secret(),
    NameOnCard: text(),
    TAVOType: integer(),
    Email: email(),
    Password: secret(),
    Bday: secret(),
    CardExpiry: text(),
  },
  { guests: true },
) {
  GetOTPGen = this.data(RegistrationCode, { onDemand: true, after: () => this.AfterFetch() })

  override OnInitialize() {
    const isIncomplete = this.CardNumber === '' || (this.Step !== 1 && this.Password === '')
    return isIncomplete ? this.open('RegStep1') : this.GetOTPGen.refresh()
  }

  AfterFetch() {
    const { Response } = this.GetOTPGen.value
    if (!isSent(Response)) this.popup.error(Response, () => this.ClosePopup())
  }

  /** No code can ever arrive for a card without a mobile number, so its holder goes on to the other check. */
  private ClosePopup() {
    const { Step, MobileNumber, CardNumber, NameOnCard, TAVOType } = this
    if (Step === 1 && MobileNumber === '') return this.open('RegStep2', { CardNumber, NameOnCard, TAVOType }, { insteadOf: 'RegOTP' })
  }
}

export class FCOTP extends Screen(
  'ForgotCredentials',
  'FCOTP',
  {
    Type: text(),
    CardNumber: secret(),
    EmailAddress: email(),
    MobileNumber: phoneNumber(),
    FirstName: text(),
  },
  { guests: true },
) {
  GetOTPGen = this.data(RecoveryCode, { onDemand: true, after: () => this.AfterFetch() })

  override OnInitialize() {
    return RECOVERY_REQUESTS.includes(this.Type) ? this.GetOTPGen.refresh() : this.open('Login')
  }

  AfterFetch() {
    const { Response } = this.GetOTPGen.value
    // Without a number there is nothing to do on this screen.
    if (!isSent(Response)) this.popup.notice(Response, () => this.MobileNumber === '' && this.back())
  }

  OnClickBack() {
    const start = this.Type === 'FGEMAIL' ? 'ForgotEmailStep1' : 'ForgotPasswordStep1'
    return this.open(start, {}, { insteadOf: start })
  }
}

export class ChangePassOTP extends Screen('AccountPage', 'ChangePassOTP', {
  RequestType: text(),
  MobileNumber: text(),
  CardNumber: secret(),
  Email: email(),
  Password: secret(),
  Firstname: text(),
}) {
  GetOTPGen = this.data(PasswordChangeCode, { onDemand: true, after: () => this.AfterFetchGetOTPGen() })

  override OnInitialize() {
    return this.RequestType !== CHANGE_PASSWORD ? this.open('ChangePassword') : this.GetOTPGen.refresh()
  }

  AfterFetchGetOTPGen() {
    const { Response } = this.GetOTPGen.value
    if (!isSent(Response)) this.feedback('error', Response)
  }
}

// ---- By a security question

export class AccountSecurityQuestions extends Screen('AccountPage', 'AccountSecurityQuestions', {
  ReqType: text(),
  WithOTP: text(),
  RandomSecQuestion: text(),
  SecQId: text(),
  CardNoToBlock: secret(),
  MobileNo: phoneNumber(),
  RegEmail: email(),
  CardName: text(),
  FName: text(),
  MemUpdFields: text(),
  MemUpdPrevData: secret(),
  MemUpdNewData: secret(),
  Password: secret(),
}) {
  override OnInitialize() {
    return checkAccountRequest(this, this.ReqType)
  }

  override OnReady() {
    TrackLayoutScreen('Account Security Questions Page')
  }
}

export class PTSecurityQuestions extends Screen('PointsTransfer', 'PTSecurityQuestions', {
  PTType: text(),
  PtsTransSrcCard: secret(),
  PtsTransDestCard: secret(),
  PtsTransAmount: text(),
  RegEmailAddress: email(),
  MobileNumber: phoneNumber(),
  RandomSecQuestion: text(),
  SecQuestId: text(),
}) {
  override OnInitialize() {
    if (this.PTType !== 'PT') return this.open('PTScreen')
  }
}

export class ChangePassSecQuestion extends Screen('AccountPage', 'ChangePassSecQuestion', {
  ReqType: text(),
  RandomSecQuestion: text(),
  SecQId: text(),
  RegEmail: email(),
  Password: secret(),
  FName: text(),
}) {
  override OnInitialize() {
    if (this.ReqType !== CHANGE_PASSWORD) return this.open('ChangePassword')
  }

  OnAndroidBack() {
    return this.open('ChangePassword', { Email: this.RegEmail }, { insteadOf: 'ChangePassword' })
  }

  /** Opens even if the member has gone back meanwhile, so they see that the password is changed. */
  OnCorrectSQ() {
    return openScreen('ChangePassword', { Email: this.RegEmail, SuccessChangePass: true }, { insteadOf: 'ChangePassword' })
  }
}

export class FCSecurityQuestion extends Screen(
  'ForgotCredentials',
  'FCSecurityQuestion',
  {
    ReqType: text(),
    WithOTP: text(),
    RandomSecQuestion: text(),
    SecQId: text(),
    CardNoToBlock: secret(),
    MobileNo: phoneNumber(),
    RegEmail: email(),
    CardName: text(),
    MemUpdFields: text(),
    MemUpdPrevData: secret(),
    MemUpdNewData: secret(),
    Password: secret(),
    Fname: text(),
  },
  { guests: true },
) {
  GetSecQuestion = this.data(RecoveryQuestion, { onDemand: true, after: () => this.RedirectAfterFetch() })

  override OnInitialize() {
    return RECOVERY_REQUESTS.includes(this.ReqType) ? this.GetSecQuestion.refresh() : this.open('Login')
  }

  /** Without a question every answer would count as wrong, and block the account. */
  get hasQuestion() {
    return this.SecQId !== '' && this.GetSecQuestion.value.Response.SecQId !== '0'
  }

  RedirectAfterFetch() {
    if (this.GetSecQuestion.value.Response.SecQId !== '0') return
    const Message = `Your account has no registered security questions. Please select other verification method from the options below. ${HOTLINE_TEXT}`
    this.popup.notice(Message, () => this.openChoice())
  }

  private openChoice() {
    if (this.ReqType === 'FGEMAIL') return this.back()
    const inputs = { EmailAddress: this.RegEmail, FirstName: this.Fname, DisableSecQues: true, SecPref: '0' }
    return this.open('ForgotPasswordStep2', inputs, { insteadOf: 'ForgotPasswordStep2' })
  }
}
