import { TrackLayoutScreen } from '@/core/analytics'
import { memberRow } from '@/core/member'
import { email, integer, phoneNumber, secret, text } from '@/model/fields'
import { CODE_DONE } from '@/model/memberService'
import { PasswordChangeCode, RecoveryCode, RecoveryQuestion, RegistrationCode } from '@/model/operations/verification'
import { openScreen } from '@/runtime/navigation'
import { Screen } from '@/runtime/part'
import { CHANGE_PASSWORD } from '@/ui/verify/pending'

/**
 * The screens on which a member confirms an operation. Each passes its inputs to a verification block. No input comes
 * from an address, and each screen accepts only the request types of its own journey. Without one, for example after
 * a reload, it opens the screen where that journey starts.
 */

const ACCOUNT_REQUESTS = ['LC', 'UC', 'AC', 'MPD']
const RECOVERY_REQUESTS = ['FGEMAIL', 'FGPW']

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
}) {
  override OnInitialize() {
    if (!ACCOUNT_REQUESTS.includes(this.RequestType)) return this.open('CardDetails')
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
    return this.CardNumber === '' ? this.open('RegStep1') : this.GetOTPGen.refresh()
  }

  AfterFetch() {
    const { Response } = this.GetOTPGen.value
    if (!isSent(Response)) this.popup.error(Response)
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
    if (!isSent(Response)) this.popup.notice(Response)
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
    return this.RequestType !== CHANGE_PASSWORD ? this.open('CardDetails') : this.GetOTPGen.refresh()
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
}) {
  override OnInitialize() {
    if (!ACCOUNT_REQUESTS.includes(this.ReqType)) return this.open('CardDetails')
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
    if (this.ReqType !== CHANGE_PASSWORD) return this.open('CardDetails')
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
    Fname: text(),
  },
  { guests: true },
) {
  GetSecQuestion = this.data(RecoveryQuestion, { onDemand: true, after: () => this.RedirectAfterFetch() })

  override OnInitialize() {
    return RECOVERY_REQUESTS.includes(this.ReqType) ? this.GetSecQuestion.refresh() : this.open('Login')
  }

  RedirectAfterFetch() {
    if (this.GetSecQuestion.value.Response.SecQId !== '0') return
    const Message =
      'Your account has no registered security questions. Please select other verification method from the options below. For questions and concerns, please call the Orla Merit hotline at: 555-0142/555-0187 (for Metro Manila), 1-800-10-555-0142/1-800-8-555-0187 (for areas outside Metro Manila), 0900-555-0111 (Globe), 0900-555-0122 (Smart), or 0900-555-0133 (Sun). Thank you.'
    // Back leads to the other ways of confirming.
    this.popup.notice(Message, () => this.back())
  }
}
