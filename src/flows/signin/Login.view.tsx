/*
 * Lays out the login form and connects it to the `Login` screen object. Both fields are bound to
 * properties by name, so the handlers find the typed text there and need no arguments. Submitting
 * the form starts the password sign-in, while Google, registration and the two links for forgotten
 * details have handlers of their own. The Android back button is routed to the screen object as
 * well.
 */
import { bind, view } from '@/runtime/view'
import { PasswordField } from '@/ui/forms/PasswordField'
import { Button } from '@/ui/kit/Button'
import { Form } from '@/ui/kit/Form'
import { Frame } from '@/ui/kit/Frame'
import { logoGoogle } from '@/ui/kit/icons'
import { PageContent } from '@/ui/kit/Page'
import { TextField } from '@/ui/kit/TextField'
import { Picture } from '@/ui/shell/content/Picture'
import { Wordmark } from '@/ui/shell/content/Wordmark'
import HeaderBack from '@/ui/shell/layout/HeaderBack.view'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { Login } from './Login'
import styles from './Login.module.css'

/**
 * The logo depends on the first picture and not on the state of the query, so an empty result also
 * leaves the wordmark in place. The Login button has no `onClick`: its type submits the form,
 * which calls `OnClickLogin`.
 */
export default view(Login, screen => (
  <Frame header={<HeaderBack optionLink="log" />}>
    <PageContent>
      {/* A newcomer may be faster than the pictures. */}
      {screen.GetLocalImages.value[0] ? (
        <Picture bytes={screen.GetLocalImages.value[0].ImageBinary} className={styles.logo} />
      ) : (
        <Wordmark className={styles.logo} />
      )}
      <h1>Welcome</h1>
      <Form className={styles.form} onSubmit={screen.OnClickLogin}>
        <TextField label="Email address" type="email" autoComplete="username" {...bind(screen, 'Email')} />
        <PasswordField label="Password" holds="password" {...bind(screen, 'Password')} />
        <div className={styles.links}>
          <Button kind="link" onClick={screen.OnClickForgotEmail}>
            Forgot email?
          </Button>
          <Button kind="link" onClick={screen.OnClickForgotPassword}>
            Forgot password?
          </Button>
        </div>
        <Button type="submit">Login</Button>
        <Button kind="secondary" icon={logoGoogle} onClick={screen.OnClickGoogleLogin}>
          Login with Google
        </Button>
      </Form>
      <p className={styles.register}>
        No account yet?
        <Button kind="link" onClick={screen.OnClickRegister}>
          Register
        </Button>
      </p>
    </PageContent>
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
  </Frame>
))
