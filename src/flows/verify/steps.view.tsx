import { withoutBlanks } from '@/core/cardFormat'
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import OTPTemplate from '@/ui/verify/OTPTemplate.view'
import { RegistrationSteps } from '@/ui/verify/RegistrationSteps'
import SecurityQuestionsBlock from '@/ui/verify/SecurityQuestionsBlock.view'
import * as steps from './steps'

// ---- By a code

export const OneTimePassword = view(steps.OneTimePassword, step => (
  <OTPTemplate
    ReqType={step.RequestType}
    MobileNumber={step.MobileNumber}
    CardNumber={withoutBlanks(step.CardNumber)}
    Email={step.RegisteredEmail}
    CardName={step.CardName}
    Fname={step.FName}
    MemUpdFields={step.UpdMemFields}
    MemUpdPrevData={step.UpdMemPrevData}
    MemUpdNewData={step.UpdMemNewData}
    WithSecQuestions={step.WithSecQuestions === 'True'}
  />
))

export const AccountSmsCode = view(steps.AccountSmsCode, step => <OTPTemplate ReqType="ACCPAGE" MobileNumber={step.MobileNumber} />)

export const PTOTP = view(steps.PTOTP, step => (
  <OTPTemplate
    ReqType="PT"
    MobileNumber={step.MobileNumber}
    CardNumber={withoutBlanks(step.PTSrcCardNo)}
    Email={step.RegEmail}
    PtDestCardNo={step.PTDestCardNo}
    PtAmount={step.PTAmount}
  />
))

export const OSOneTimePassword = view(steps.OSOneTimePassword, step => (
  <OTPTemplate
    ReqType="OS"
    MobileNumber={step.InMobile}
    CardNumber={step.InResult}
    MemUpdFields={step.InIPayURL}
    MemUpdPrevData={step.InRemarks}
  />
))

export const RegOTP = view(steps.RegOTP, step => (
  <OTPTemplate
    actions={<RegistrationSteps current={step.Step === 1 ? 'code' : 'details'} />}
    ReqType={step.Step === 1 ? 'REG1' : 'REG2'}
    MobileNumber={step.MobileNumber}
    CardNumber={step.CardNumber}
    Email={step.Email}
    Password={step.Password}
    TAVOType={step.TAVOType}
    CardName={step.NameOnCard}
    Bday={step.Bday}
    CardExpiry={step.CardExpiry}
  />
))

export const FCOTP = view(steps.FCOTP, step => (
  <>
    <OTPTemplate
      ReqType={step.Type}
      MobileNumber={step.MobileNumber}
      CardNumber={step.CardNumber}
      Email={step.EmailAddress}
      Fname={step.FirstName}
    />
    <AndroidBackButton_Press onBackKeyDown_Event={step.OnClickBack} />
  </>
))

export const ChangePassOTP = view(steps.ChangePassOTP, step => (
  <OTPTemplate
    ReqType={step.RequestType}
    MobileNumber={step.MobileNumber}
    CardNumber={step.CardNumber}
    Email={step.Email}
    Password={step.Password}
    Fname={step.Firstname}
  />
))

// ---- By a security question

export const AccountSecurityQuestions = view(steps.AccountSecurityQuestions, step => (
  <SecurityQuestionsBlock
    ReqType={step.ReqType}
    NoOTPMessage={step.WithOTP}
    SecurityRandomQuestion={step.RandomSecQuestion}
    SecQuestId={step.SecQId}
    CardNumber={step.CardNoToBlock}
    ForSecRanRemarks={step.CardNoToBlock}
    MobileNumber={step.MobileNo}
    Email={step.RegEmail}
    CardName={step.CardName}
    Fname={step.FName}
    MemUpdFields={step.MemUpdFields}
    MemUpdPrevData={step.MemUpdPrevData}
    MemUpdNewData={step.MemUpdNewData}
    Password={step.Password}
  />
))

export const PTSecurityQuestions = view(steps.PTSecurityQuestions, step => (
  <SecurityQuestionsBlock
    ReqType={step.PTType}
    SecurityRandomQuestion={step.RandomSecQuestion}
    SecQuestId={step.SecQuestId}
    CardNumber={step.PtsTransSrcCard}
    ForSecRanRemarks="-"
    MobileNumber={step.MobileNumber}
    Email={step.RegEmailAddress}
    PtDestCardNo={step.PtsTransDestCard}
    PtAmount={step.PtsTransAmount}
  />
))

export const ChangePassSecQuestion = view(steps.ChangePassSecQuestion, step => (
  <>
    <SecurityQuestionsBlock
      ReqType={step.ReqType}
      SecurityRandomQuestion={step.RandomSecQuestion}
      SecQuestId={step.SecQId}
      Email={step.RegEmail}
      Password={step.Password}
      Fname={step.FName}
      OnCorrectSQ={step.OnCorrectSQ}
    />
    <AndroidBackButton_Press onBackKeyDown_Event={step.OnAndroidBack} />
  </>
))

export const FCSecurityQuestion = view(steps.FCSecurityQuestion, step =>
  step.hasQuestion ? (
    <SecurityQuestionsBlock
      ReqType={step.ReqType}
      NoOTPMessage={step.WithOTP}
      SecurityRandomQuestion={step.RandomSecQuestion}
      SecQuestId={step.SecQId}
      CardNumber={step.CardNoToBlock}
      ForSecRanRemarks={step.CardNoToBlock}
      MobileNumber={step.MobileNo}
      Email={step.RegEmail}
      Fname={step.Fname}
      CardName={step.CardName}
      MemUpdFields={step.MemUpdFields}
      MemUpdPrevData={step.MemUpdPrevData}
      MemUpdNewData={step.MemUpdNewData}
      Password={step.Password}
    />
  ) : (
    <Page>
      <Heading title="Your security question" />
      <Fetched query={step.GetSecQuestion}>{null}</Fetched>
    </Page>
  ),
)
