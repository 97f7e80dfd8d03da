/*
 * Shows the advisory about changed terms in the shared stage frame. DONE is disabled at first,
 * because `Agreed` starts as false. `TermsCondition` calls `TCEvent` to flip it, so a second call
 * disables the button again. The consent is sent only on DONE.
 */
import { view } from '@/runtime/view'
import TermsCondition from '@/ui/shell/terms/TermsCondition.view'
import { LoginValidationStage2 } from './LoginValidationStage2'
import { Stage } from './Stage'

export default view(LoginValidationStage2, screen => (
  <Stage
    signIn={screen.signIn}
    title="Member Advisory"
    intro={
      <>
        <p>
          We want to let you know that we have updated our Membership Terms & Conditions and Privacy Policy which describes our data privacy
          practices that are put in place to protect your personal information.
        </p>
        <p>As a valued member of Orla Merit, we respect and are committed to the protection of your personal information your privacy.</p>
      </>
    }
    action="DONE"
    disabled={!screen.Agreed}
    onSubmit={screen.OnClickDone}
  >
    <TermsCondition ReqType="LOG" TriggerPopup={screen.TCEvent} />
  </Stage>
))
