import { IonIcon } from '@ionic/react'
import { logoGoogle } from 'ionicons/icons'
import { view } from '../../runtime/view'
import { Form } from '../../ui/forms/Form'
import { PasswordField } from '../../ui/forms/PasswordField'
import { TextField } from '../../ui/forms/TextField'
import AndroidBackButton_Press from '../../ui/shell/AndroidBackButton_Press.view'
import HeaderBack from '../../ui/shell/HeaderBack.view'
import { Picture } from '../../ui/shell/Picture'
import { Popup } from '../../ui/shell/Popup'
import { Login } from './Login'
import './Stage.css'

export default view(Login, screen => (
  <div className="stage login">
    <HeaderBack optionLink="log" />
    <Form className="stage-form" onSubmit={screen.OnClickLogin}>
      <div className="login-logo">{screen.GetLocalImages.value[0] && <Picture bytes={screen.GetLocalImages.value[0].ImageBinary} />}</div>
      <h1>Welcome</h1>
      <TextField
        label="Email address"
        type="email"
        autoComplete="username"
        value={screen.Email}
        onChange={text => {
          screen.Email = text
        }}
      />
      <PasswordField
        label="Password"
        holds="password"
        value={screen.Password}
        onChange={text => {
          screen.Password = text
        }}
      />
      <div className="login-links">
        <button type="button" className="link" onClick={screen.OnClickForgotEmail}>
          Forgot email?
        </button>
        <button type="button" className="link" onClick={screen.OnClickForgotPassword}>
          Forgot password?
        </button>
      </div>
      <button type="submit" className="primary">
        Login
      </button>
      <button type="button" className="secondary" onClick={screen.OnClickGoogleLogin}>
        <IonIcon aria-hidden icon={logoGoogle} />
        Login with Google
      </button>
      <p className="login-register">
        No account yet?
        <button type="button" className="link" onClick={screen.OnClickRegister}>
          Register
        </button>
      </p>
    </Form>
    <Popup popup={screen.PopupGeneral} OnOk={screen.ClosePopup} />
    <Popup popup={screen.PopupConfirmRegister} OnOk={screen.ClosePopup} OnConfirm={screen.OnClickRegister} />
    <Popup popup={screen.PopupExpiring} OnOk={screen.WaivePassword} OnConfirm={screen.ChangePassword} />
    <AndroidBackButton_Press IsDefault={false} onBackKeyDown_Event={screen.OnAndroidBack} />
  </div>
))
