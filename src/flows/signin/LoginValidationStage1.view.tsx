/*
 * Draws the form for replacing an expired password in the frame that the stages share. The three
 * fields are bound to the screen object, and `OnClickSave` checks there that they are filled and
 * that the new passwords match, so the view itself rejects nothing.
 */
import { bind, view } from '@/runtime/view'
import { NewPasswordField } from '@/ui/forms/NewPasswordField'
import { PasswordField } from '@/ui/forms/PasswordField'
import { LoginValidationStage1 } from './LoginValidationStage1'
import { Stage } from './Stage'

export default view(LoginValidationStage1, screen => (
  <Stage
    signIn={screen.signIn}
    title="Time for a new password"
    intro="Passwords are good for some months. Choose a new one with at least 8 characters, letters and digits mixed."
    action="Save"
    onSubmit={screen.OnClickSave}
  >
    <PasswordField label="Current password" holds="password" {...bind(screen, 'CurrentPassword')} />
    <NewPasswordField label="New password" {...bind(screen, 'NewPassword')} />
    <NewPasswordField label="New password again" {...bind(screen, 'NewPasswordConfirm')} />
  </Stage>
))
