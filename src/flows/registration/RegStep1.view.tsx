/*
 * Renders the card form, with the name field present while ShowCardName is set. The number goes
 * through OnChangeCardNumber instead of bind, because each change may have to start the card
 * check, while the name is merely stored. Empty or partial fields are marked after a submit.
 */
import { bind, view } from '@/runtime/view'
import { limitInput, nameOnCard } from '@/ui/forms/masks'
import { Button } from '@/ui/kit/Button'
import { TextField } from '@/ui/kit/TextField'
import { FormLayout } from '@/ui/shell/layout/FormLayout'
import { RegistrationSteps } from '@/ui/verify/RegistrationSteps'
import { CARD_DIGITS, RegStep1 } from './RegStep1'

/**
 * Shares CARD_DIGITS with the screen, so the field's limit and the length that starts the check
 * cannot drift apart.
 */
const cardDigits = limitInput(/\d/, CARD_DIGITS)

export default view(RegStep1, screen => (
  <FormLayout
    actions={<RegistrationSteps current="card" />}
    title="Register your card"
    intro="Enter the 16 digits on the front of your TAVO card."
    action="Next"
    onSubmit={screen.SubmitOnClick}
    more={
      <Button kind="link" onClick={screen.OnClickApply}>
        No card yet? Apply for one
      </Button>
    }
  >
    <TextField
      label="Card number"
      inputMode="numeric"
      mask={cardDigits}
      value={screen.TempCardNumber}
      onChange={screen.OnChangeCardNumber}
      error={screen.isSubmitted && screen.isNumberMissing}
    />
    {screen.ShowCardName && (
      <TextField
        label="Name on card"
        autoCapitalize="characters"
        placeholder="Exactly as it is printed"
        mask={nameOnCard}
        {...bind(screen, 'CardName')}
        error={screen.isSubmitted && screen.isNameMissing}
      />
    )}
  </FormLayout>
))
