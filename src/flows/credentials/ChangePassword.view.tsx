/*
 * Draws the password form, binds its three fields to the screen and passes the back key on to
 * `OnAndroidBack`.
 */
import { bind, view } from '@/runtime/view'
import { NewPasswordField } from '@/ui/forms/NewPasswordField'
import { PasswordField } from '@/ui/forms/PasswordField'
import { FormPage } from '@/ui/kit/FormPage'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import TermsCondition from '@/ui/shell/terms/TermsCondition.view'
import { ChangePassword } from './ChangePassword'

/**
 * The button is not disabled for missing terms, unlike on the email form, because `findProblem`
 * names that gap in a popup. The back key part must stay mounted here, since the success case
 * relies on it to sign out.
 */
export default view(ChangePassword, screen => (
  <FormPage
    title="Change Password"
    intro="Choose a new one with at least 8 characters, letters and digits mixed."
    action="Save changes"
    onSubmit={screen.OnClickSave}
  >
    <PasswordField label="Current password" holds="password" {...bind(screen, 'CurrentPassword')} />
    <NewPasswordField label="New password" {...bind(screen, 'NewPassword')} />
    <NewPasswordField label="New password again" {...bind(screen, 'NewPasswordConfirm')} />
    <TermsCondition TriggerPopup={screen.OnClickTerms} />
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
  </FormPage>
))
