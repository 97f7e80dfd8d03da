/*
 * Draws the choice of a notification address: the linked social accounts, and a text field for an
 * address of the member's own.
 */
import { bind, view } from '@/runtime/view'
import { emailAddress } from '@/ui/forms/masks'
import { RadioGroup } from '@/ui/kit/Checkbox'
import { Fetched } from '@/ui/kit/Fetched'
import { FormPage } from '@/ui/kit/FormPage'
import { TextField } from '@/ui/kit/TextField'
import { EmailPreference } from './EmailPreference'

/**
 * The field shows just while the own address is chosen. It passes its changes to a handler instead
 * of using `bind`, because typing must also clear `problem`, which would otherwise block the next
 * confirm.
 */
export default view(EmailPreference, screen => (
  <FormPage
    title="Change Email Notification"
    intro="We confirm a new address of your own with a mailed link. Your login address stays as it is."
    action="Confirm"
    onSubmit={screen.ButtonOnClick}
  >
    <Fetched query={screen.GetLocalUserSocialEmails}>
      <RadioGroup label="Send notifications to" options={screen.options} {...bind(screen, 'choice')} />
      {screen.isOwnChosen && (
        <TextField
          label="Email address"
          inputMode="email"
          autoComplete="email"
          mask={emailAddress}
          value={screen.DOVEmailAddress}
          error={screen.problem}
          onChange={screen.Input_InDOVEmailOnKeyup}
        />
      )}
    </Fetched>
  </FormPage>
))
