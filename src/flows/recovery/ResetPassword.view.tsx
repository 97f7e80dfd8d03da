/*
 * Renders the form that sets a new password. Two bound fields write to NewPassword and
 * ConfPassReset2 on the screen, and submitting calls OnClickSubmit. The layout's back control and
 * the Android key listener share OnAndroidBack, so both leave the same way.
 */
import { bind, view } from '@/runtime/view'
import { NewPasswordField } from '@/ui/forms/NewPasswordField'
import { FormLayout } from '@/ui/shell/layout/FormLayout'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { ResetPassword } from './ResetPassword'

export default view(ResetPassword, screen => (
  <FormLayout
    onBack={screen.OnAndroidBack}
    title="Choose a new password"
    intro="It needs at least 8 characters, letters and digits mixed."
    action="Submit"
    onSubmit={screen.OnClickSubmit}
  >
    <NewPasswordField label="New Password" {...bind(screen, 'NewPassword')} />
    <NewPasswordField label="Confirm New Password" {...bind(screen, 'ConfPassReset2')} />
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
  </FormLayout>
))
