/*
 * Lays out the card application, with its fields bound to the screen's inputs. It can be sent in
 * two ways: the form's own submit asks for a payment link by mail, and the second button pays at
 * once. Both stay disabled until the terms are accepted. The password fields stand below the
 * second button, because only the mailed link needs them.
 */
import { dayOf } from '@/runtime/clock'
import { bind, view } from '@/runtime/view'
import { MobileField } from '@/ui/forms/MobileField'
import { emailAddress, limitInput, personName } from '@/ui/forms/masks'
import { NewPasswordField } from '@/ui/forms/NewPasswordField'
import { Button } from '@/ui/kit/Button'
import { Checkbox } from '@/ui/kit/Checkbox'
import { DateField } from '@/ui/kit/Field'
import { FormPage } from '@/ui/kit/FormPage'
import { PickerField } from '@/ui/kit/PickerField'
import { TextField } from '@/ui/kit/TextField'
import { LegalText } from '@/ui/shell/terms/LegalText'
import { OSScreen } from './OSScreen'

/**
 * Shared by the first and last name, so both are masked and capitalised alike.
 */
const name = { mask: personName, autoCapitalize: 'words' }
/**
 * The pattern covers A to Z in either case, so an accented letter such as ñ does not match it.
 */
const initial = limitInput(/[a-z]/i, 2)

export default view(OSScreen, screen => {
  // Undefined until the first attempt to submit, hence the `?.` on each use. From then on it is
  // worked out from the current entries, so a mark goes once its field is corrected. For mobile
  // and email, `&&` turns the flag into a message. When the applicant pays at once, the two
  // password flags are false, however short the entries are.
  const { errors } = screen
  return (
    <FormPage
      title="Get your TAVO card"
      intro="Tell us about yourself. Then pay now, or later from the link that we email you."
      action="Email me the link"
      disabled={!screen.TermsandCondition}
      onSubmit={screen.OnClickNextNew}
    >
      <TextField label="Last name" {...bind(screen, 'txtLastName')} {...name} autoComplete="family-name" error={errors?.lastName} />
      <TextField label="First name" {...bind(screen, 'txtFirstName')} {...name} autoComplete="given-name" error={errors?.firstName} />
      <TextField label="Middle initial (optional)" {...bind(screen, 'txtMI')} mask={initial} autoCapitalize="words" />
      <DateField label="Date of birth" {...bind(screen, 'Birthday')} max={dayOf()} autoComplete="bday" error={errors?.birthday} />
      <PickerField
        label="Gender"
        {...bind(screen, 'txtGenderDropdown')}
        list={screen.GetGenders}
        textOf={({ Gender }) => Gender.Label}
        error={errors?.gender}
      />
      <MobileField
        label="Mobile number"
        {...bind(screen, 'TxtMobile')}
        countryCode={{ list: screen.GetCountryCodes, ...bind(screen, 'mobileCountryCode') }}
        error={errors?.mobile && 'Please enter a valid mobile number.'}
      />
      <TextField
        label="Email address"
        {...bind(screen, 'TxtEmail')}
        mask={emailAddress}
        inputMode="email"
        autoComplete="email"
        error={errors?.email && 'Please enter a valid email address.'}
      />
      <Checkbox {...bind(screen, 'TermsandCondition')}>
        <LegalText
          text="I agree to the Membership Terms & Conditions and Privacy Policy."
          links={{ 'Terms & Conditions': 'terms', 'Privacy Policy': 'privacy' }}
        />
      </Checkbox>
      <Button kind="secondary" disabled={!screen.TermsandCondition} onClick={screen.OnClickPayNow}>
        Pay now
      </Button>
      <h2>Or pay later</h2>
      <p>We email you a link to the payment. Afterwards, you sign in with your email address and this password.</p>
      <NewPasswordField label="Password" {...bind(screen, 'txtPassword')} error={errors?.password} />
      <NewPasswordField label="Confirm password" {...bind(screen, 'txtPasswordConfirm')} error={errors?.passwordConfirm} />
    </FormPage>
  )
})
