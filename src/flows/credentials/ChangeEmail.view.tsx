/*
 * Draws the form for a new login address, with the current one in the intro and both typed fields
 * bound to the screen.
 */
import { bind, view } from '@/runtime/view'
import { emailAddress } from '@/ui/forms/masks'
import { FormPage } from '@/ui/kit/FormPage'
import { TextField } from '@/ui/kit/TextField'
import TermsCondition from '@/ui/shell/terms/TermsCondition.view'
import { ChangeEmail } from './ChangeEmail'

/**
 * The button stays disabled until the terms are ticked. `SaveChangesOnClick` returns without a
 * message in that case, so the disabled button is the member's cue.
 */
export default view(ChangeEmail, screen => (
  <FormPage
    title="Change Email Address"
    intro={
      <p>
        You sign in with <b>{screen.CurrentEmail}</b>.
      </p>
    }
    action="Save changes"
    disabled={!screen.Terms}
    onSubmit={screen.SaveChangesOnClick}
  >
    <TextField label="New email address" inputMode="email" autoComplete="email" mask={emailAddress} {...bind(screen, 'NewEmail')} />
    <TextField label="New email address again" inputMode="email" mask={emailAddress} {...bind(screen, 'NewEmailConfirm')} />
    <TermsCondition TriggerPopup={screen.TCEvent} />
  </FormPage>
))
