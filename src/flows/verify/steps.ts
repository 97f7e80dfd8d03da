import { TrackLayoutScreen } from '../../core/analytics'
import { email, integer, phoneNumber, secret, text } from '../../model/fields'
import { CODE_DONE } from '../../model/memberService'
import { PasswordChangeCode, RecoveryCode, RecoveryQuestion, RegistrationCode } from '../../model/operations/verification'
import { PopupRec, told } from '../../model/state'
import { Screen } from '../../runtime/part'

/**
 * The screens on which a member confirms an operation. Each takes the operation in its inputs and hands it to
 * the block that does the rest. Inputs are kept in memory alone: after a reload there is nothing left to
 * confirm, and the member is back where the journey starts.
 */

const membersOnly = { membersOnly: true }
/** No link brings it. */

// ---- By a code that is on its way already

export class OneTimePassword extends Screen(
  'AccountPage',
  'OneTimePassword',
  {
    RequestType: text(),
    MobileNumber: phoneNumber(),
    CardNumber: secret(),
    RegisteredEmail: email(),
    CardName: text(),
    FName: text(),
    UpdMemFields: text(),
    UpdMemPrevData: secret(),
    UpdMemNewData: secret(),
  },
  membersOnly,
) {
  override OnInitialize() {
    if (this.CardNumber === '') return this.open('CardDetails')
  }
}

export class AccountSmsCode extends Screen('AccountPage', 'AccountSmsCode', { MobileNumber: phoneNumber() }, membersOnly) {}

export class PTOTP extends Screen(
  'PointsTransfer',
  'PTOTP',
  { PTSrcCardNo: secret(), PTDestCardNo: secret(), PTAmount: text(), RegEmail: email(), MobileNumber: phoneNumber() },
  membersOnly,
) {
  override OnInitialize() {
    if (this.PTSrcCardNo === '') return this.open('PTScreen')
  }
}

export class OSOneTimePassword extends Screen('OnlineSelling', 'OSOneTimePassword', {
  InIPayURL: secret(),
  InRemarks: text(),
  InMobile: text(),
  InResult: text(),
}) {
  override OnInitialize() {
    if (this.InIPayURL === '') return this.open('OSScreen')
  }
}

// ---- By a code that the screen has sent

const isSent = (Response: string) => Response === CODE_DONE

export class RegOTP extends Screen('Registration', 'RegOTP', {
  Step: integer(),
  MobileNumber: text(),
  CardNumber: secret(),
  NameOnCard: text(),
  TAVOType: integer(),
  Email: email(),
  Password: secret(),
  Bday: secret(),
  CardExpiry: text(),
}) {
  Popup = PopupRec()
  GetOTPGen = this.data(RegistrationCode, { onDemand: true, after: () => this.AfterFetch() })

  override OnInitialize() {
    return this.CardNumber === '' ? this.open('RegStep1') : this.GetOTPGen.refresh()
  }

  AfterFetch() {
    const { Response } = this.GetOTPGen.value
    if (!isSent(Response)) this.Popup = told(Response)
  }

  ClosePopup() {
    this.Popup = PopupRec()
  }
}

export class FCOTP extends Screen('ForgotCredentials', 'FCOTP', {
  Type: text(),
  CardNumber: secret(),
  EmailAddress: email(),
  MobileNumber: phoneNumber(),
  FirstName: text(),
}) {
  Popup = PopupRec()
  GetOTPGen = this.data(RecoveryCode, { onDemand: true, after: () => this.AfterFetch() })

  override OnInitialize() {
    return this.CardNumber === '' ? this.open('Login') : this.GetOTPGen.refresh()
  }

  AfterFetch() {
    const { Response } = this.GetOTPGen.value
    if (!isSent(Response)) this.Popup = told(Response, 2)
  }

  ClosePopup() {
    this.Popup = PopupRec()
  }
}

export class ChangePassOTP extends Screen(
  'AccountPage',
  'ChangePassOTP',
  { RequestType: text(), MobileNumber: text(), CardNumber: secret(), Email: email(), Password: secret(), Firstname: text() },
  membersOnly,
) {
  GetOTPGen = this.data(PasswordChangeCode, { onDemand: true, after: () => this.AfterFetchGetOTPGen() })

  override OnInitialize() {
    return this.Password === '' ? this.open('CardDetails') : this.GetOTPGen.refresh()
  }

  AfterFetchGetOTPGen() {
    const { Response } = this.GetOTPGen.value
    if (!isSent(Response)) this.feedback('error', Response)
  }
}

// ---- By a security question

export class AccountSecurityQuestions extends Screen(
  'AccountPage',
  'AccountSecurityQuestions',
  {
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
  },
  membersOnly,
) {
  override OnInitialize() {
    if (this.CardNoToBlock === '') return this.open('CardDetails')
  }

  override OnReady() {
    TrackLayoutScreen('Account Security Questions Page')
  }
}

export class PTSecurityQuestions extends Screen(
  'PointsTransfer',
  'PTSecurityQuestions',
  {
    PTType: text(),
    PtsTransSrcCard: secret(),
    PtsTransDestCard: secret(),
    PtsTransAmount: text(),
    RegEmailAddress: email(),
    MobileNumber: phoneNumber(),
    RandomSecQuestion: text(),
    SecQuestId: text(),
  },
  membersOnly,
) {
  override OnInitialize() {
    if (this.PtsTransSrcCard === '') return this.open('PTScreen')
  }
}

export class ChangePassSecQuestion extends Screen(
  'AccountPage',
  'ChangePassSecQuestion',
  { ReqType: text(), RandomSecQuestion: text(), SecQId: text(), RegEmail: email(), Password: secret(), FName: text() },
  membersOnly,
) {
  override OnInitialize() {
    if (this.Password === '') return this.open('CardDetails')
  }
}

export class FCSecurityQuestion extends Screen('ForgotCredentials', 'FCSecurityQuestion', {
  ReqType: text(),
  WithOTP: text(),
  RandomSecQuestion: text(),
  SecQId: text(),
  CardNoToBlock: secret(),
  MobileNo: phoneNumber(),
  RegEmail: email(),
  Fname: text(),
}) {
  Popup = PopupRec()
  GetSecQuestion = this.data(RecoveryQuestion, { onDemand: true, after: () => this.RedirectAfterFetch() })

  override OnInitialize() {
    return this.RegEmail === '' ? this.open('Login') : this.GetSecQuestion.refresh()
  }

  RedirectAfterFetch() {
    if (this.GetSecQuestion.value.Response.SecQId !== '0') return
    const Message =
      'Your account has no registered security questions. Please select other verification method from the options below. For questions and concerns, please call the Orla Merit hotline at: 555-0142/555-0187 (for Metro Manila), 1-800-10-555-0142/1-800-8-555-0187 (for areas outside Metro Manila), 0900-555-0111 (Globe), 0900-555-0122 (Smart), or 0900-555-0133 (Sun). Thank you.'
    this.Popup = told(Message, 2)
  }

  /** To the other ways of confirming. */
  ClosePopup() {
    this.back()
  }
}
