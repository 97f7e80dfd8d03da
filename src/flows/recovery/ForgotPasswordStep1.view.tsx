/*
 * Shows the form for the email address, bound to `EmailVar`. The layout's back button and the
 * listener for Android's back key share one handler, so both lead to the login in the same way.
 */
import { bind, view } from '@/runtime/view'
import { TextField } from '@/ui/kit/TextField'
import { FormLayout } from '@/ui/shell/layout/FormLayout'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { ForgotPasswordStep1 } from './ForgotPasswordStep1'

export default view(ForgotPasswordStep1, screen => (
  <FormLayout
    onBack={screen.OnAndroidBack}
    title="Enter your registered email address"
    intro="We will help you to choose a new password."
    action="Submit"
    onSubmit={screen.ButtonOnClick}
  >
    <TextField label="Email address" inputMode="email" autoComplete="username" required {...bind(screen, 'EmailVar')} />
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
  </FormLayout>
))
