/*
 * Gives each verification step its view: one of two shared blocks, for a code or for a security
 * question. `pendingOf` turns the step's inputs into the props of the operation to confirm, and
 * the remaining props say which request it is or which question to ask. The rules for opening a
 * step and leaving it stay in the classes of `steps.ts`.
 */
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import OTPTemplate from '@/ui/verify/OTPTemplate.view'
import { RegistrationSteps } from '@/ui/verify/RegistrationSteps'
import SecurityQuestionsBlock from '@/ui/verify/SecurityQuestionsBlock.view'
import { pendingOf } from '@/ui/verify/stepInputs'
import * as steps from './steps'

// ---- By a code

export const OneTimePassword = view(steps.OneTimePassword, step => (
  <OTPTemplate {...pendingOf('OneTimePassword', step)} WithSecQuestions={step.WithSecQuestions === 'True'} />
))

export const AccountSmsCode = view(steps.AccountSmsCode, step => <OTPTemplate ReqType="ACCPAGE" MobileNumber={step.MobileNumber} />)

/**
 * `ReqType` stands after the spread, so it wins over a prop of the same name.
 */
export const PTOTP = view(steps.PTOTP, step => <OTPTemplate {...pendingOf('PTOTP', step)} ReqType="PT" />)

export const OSOneTimePassword = view(steps.OSOneTimePassword, step => (
  <OTPTemplate {...pendingOf('OSOneTimePassword', step)} ReqType="OS" />
))

/**
 * Registration asks for a code at two points. Step 1 is `REG1` and marks the code as current, and
 * any other step is `REG2` and marks the details.
 */
export const RegOTP = view(steps.RegOTP, step => (
  <OTPTemplate
    {...pendingOf('RegOTP', step)}
    ReqType={step.Step === 1 ? 'REG1' : 'REG2'}
    actions={<RegistrationSteps current={step.Step === 1 ? 'code' : 'details'} />}
  />
))

/**
 * The back key opens the start of the recovery journey instead of the screen before.
 */
export const FCOTP = view(steps.FCOTP, step => (
  <>
    <OTPTemplate {...pendingOf('FCOTP', step)} />
    <AndroidBackButton_Press onBackKeyDown_Event={step.OnClickBack} />
  </>
))

export const ChangePassOTP = view(steps.ChangePassOTP, step => <OTPTemplate {...pendingOf('ChangePassOTP', step)} />)

// ---- By a security question

export const AccountSecurityQuestions = view(steps.AccountSecurityQuestions, step => (
  <SecurityQuestionsBlock
    {...pendingOf('AccountSecurityQuestions', step)}
    NoOTPMessage={step.WithOTP}
    SecurityRandomQuestion={step.RandomSecQuestion}
    SecQuestId={step.SecQId}
    ForSecRanRemarks={step.CardNoToBlock}
  />
))

export const PTSecurityQuestions = view(steps.PTSecurityQuestions, step => (
  <SecurityQuestionsBlock
    {...pendingOf('PTSecurityQuestions', step)}
    SecurityRandomQuestion={step.RandomSecQuestion}
    SecQuestId={step.SecQuestId}
    ForSecRanRemarks="-"
  />
))

export const ChangePassSecQuestion = view(steps.ChangePassSecQuestion, step => (
  <>
    <SecurityQuestionsBlock
      {...pendingOf('ChangePassSecQuestion', step)}
      SecurityRandomQuestion={step.RandomSecQuestion}
      SecQuestId={step.SecQId}
      OnCorrectSQ={step.OnCorrectSQ}
    />
    <AndroidBackButton_Press onBackKeyDown_Event={step.OnAndroidBack} />
  </>
))

/**
 * The block appears only once there is a question, because an answer without one would count as
 * wrong. Until then the page shows the state of the query, and for the id `0` the notice of
 * `RedirectAfterFetch` leads on.
 */
export const FCSecurityQuestion = view(steps.FCSecurityQuestion, step =>
  step.hasQuestion ? (
    <SecurityQuestionsBlock
      {...pendingOf('FCSecurityQuestion', step)}
      NoOTPMessage={step.WithOTP}
      SecurityRandomQuestion={step.RandomSecQuestion}
      SecQuestId={step.SecQId}
      ForSecRanRemarks={step.CardNoToBlock}
    />
  ) : (
    <Page>
      <Heading title="Your security question" />
      <Fetched query={step.GetSecQuestion}>{null}</Fetched>
    </Page>
  ),
)
