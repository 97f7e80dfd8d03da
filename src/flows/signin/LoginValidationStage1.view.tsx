import { view } from '../../runtime/view'
import { PasswordField } from '../../ui/forms/PasswordField'
import { Popup } from '../../ui/shell/Popup'
import { LoginValidationStage1 } from './LoginValidationStage1'
import { Stage } from './Stage'

export default view(LoginValidationStage1, screen => (
  <Stage
    signIn={screen.signIn}
    title="Time for a new password"
    intro={<p>Passwords are good for some months. Choose a new one with at least 8 characters, letters and digits mixed.</p>}
    action="Save"
    onSubmit={screen.OnClickSave}
  >
    <PasswordField
      label="Current password"
      holds="password"
      value={screen.CurrentPassword}
      onChange={text => {
        screen.CurrentPassword = text
      }}
    />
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
    <Popup popup={screen.Popup} OnOk={screen.ClosePopup} />
  </Stage>
))
