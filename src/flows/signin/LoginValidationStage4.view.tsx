import { bind, view } from '@/runtime/view'
import { MobileField } from '@/ui/forms/MobileField'
import { LoginValidationStage4 } from './LoginValidationStage4'
import { Stage } from './Stage'

export default view(LoginValidationStage4, screen => (
  <Stage
    signIn={screen.signIn}
    title="Your mobile number"
    intro="We send you a code by text message, now and whenever something important changes in your account."
    action="Send code"
    onSubmit={screen.OnClickSave}
  >
    <MobileField label="Mobile number" placeholder="10 digits" countryCode={screen.MobilePrefix} {...bind(screen, 'Number')} />
  </Stage>
))
