/*
 * Shows a form with one field for the card number, bound to the screen's `CardCodeInput` and
 * submitted to its button handler.
 */
import { bind, view } from '@/runtime/view'
import { limitInput } from '@/ui/forms/masks'
import { FormPage } from '@/ui/kit/FormPage'
import { TextField } from '@/ui/kit/TextField'
import { ForgotEmailStep1 } from './ForgotEmailStep1'

/**
 * Created once for the module, not on each render.
 */
const cardDigits = limitInput(/\d/, 26)

export default view(ForgotEmailStep1, screen => (
  <FormPage
    title="Forgot your email address?"
    intro="Enter the number of your TAVO card, and we will look for your account."
    action="Submit"
    onSubmit={screen.ButtonOnClick}
  >
    <TextField label="Card number" inputMode="numeric" mask={cardDigits} {...bind(screen, 'CardCodeInput')} />
  </FormPage>
))
