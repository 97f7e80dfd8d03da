import { bind, view } from '@/runtime/view'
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
    <PasswordField
      label="New password"
      holds="new password"
      value={screen.NewPassword}
      strength={screen.Progressbar1}
      onChange={text => screen.OnChangePwFields('NewPassword', text)}
    />
    <PasswordField
      label="New password again"
      holds="new password"
      value={screen.NewPasswordConfirm}
      strength={screen.Progressbar2}
      onChange={text => screen.OnChangePwFields('NewPasswordConfirm', text)}
    />
  </Stage>
))
