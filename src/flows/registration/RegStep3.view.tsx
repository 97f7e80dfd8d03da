import { observer } from 'mobx-react-lite'
import { groupedCardNumber } from '@/core/cardFormat'
import { LONGEST_FIRST_NAME, LONGEST_LAST_NAME } from '@/model/operations/registration'
import { bind, view } from '@/runtime/view'
import { MobileField } from '@/ui/forms/MobileField'
import { digitGroups, emailAddress, nameOnCard, RestrictionOnInputField } from '@/ui/forms/masks'
import { NewPasswordField } from '@/ui/forms/NewPasswordField'
import { Fetched } from '@/ui/kit/Fetched'
import { FormPage } from '@/ui/kit/FormPage'
import { Rows, ValueRow } from '@/ui/kit/Rows'
import { TextField } from '@/ui/kit/TextField'
import TermsCondition from '@/ui/shell/terms/TermsCondition.view'
import { RegistrationSteps } from '@/ui/verify/RegistrationSteps'
import { BirthDateField } from './BirthDateField'
import { GENDERS, GenderField } from './GenderField'
import { RegStep3 } from './RegStep3'

const lastName = RestrictionOnInputField(/[a-zA-Z ]/, LONGEST_LAST_NAME)
const firstName = RestrictionOnInputField(/[a-zA-Z ]/, LONGEST_FIRST_NAME)
const initial = RestrictionOnInputField(/[a-zA-Z]/, 1)
const noteAt = (longest: number, text: string) => (text.length < longest ? undefined : `At most ${longest} characters fit here.`)
const monthYear = digitGroups([2, 4], '-')

/** The holder of a personalised card, as the server knows them. */
const KnownHolder = observer(({ screen }: { screen: RegStep3 }) => (
  <Fetched query={screen.UserData}>
    <Rows>
      <ValueRow label="Name on card">{screen.NameOnCard}</ValueRow>
      <ValueRow label="Card number">{groupedCardNumber(screen.CardNumberStep1)}</ValueRow>
      <ValueRow label="Valid until">{screen.CardExpiryVar}</ValueRow>
      <ValueRow label="Birth date">{screen.TempBday}</ValueRow>
      <ValueRow label="Gender">{GENDERS.find(({ value }) => value === screen.Gender)?.text}</ValueRow>
    </Rows>
  </Fetched>
))

/** The holder of a temporary card tells us who they are. */
const NewHolder = observer(({ screen }: { screen: RegStep3 }) => {
  const field = (name: 'LastName' | 'FirstName' | 'MI' | 'TempBday' | 'CardExpiryVar') => ({
    ...bind(screen, name),
    error: screen.errors[name],
  })
  return (
    <>
      <Rows>
        <ValueRow label="Card number">{groupedCardNumber(screen.CardNumberStep1)}</ValueRow>
      </Rows>
      <TextField label="Valid until" inputMode="numeric" placeholder="MM-YYYY" mask={monthYear} {...field('CardExpiryVar')} />
      <TextField
        label="LAST NAME"
        autoComplete="family-name"
        autoCapitalize="characters"
        mask={lastName}
        note={noteAt(LONGEST_LAST_NAME, screen.LastName)}
        {...field('LastName')}
      />
      <TextField
        label="FIRST NAME"
        autoComplete="given-name"
        autoCapitalize="characters"
        mask={firstName}
        note={noteAt(LONGEST_FIRST_NAME, screen.FirstName)}
        {...field('FirstName')}
      />
      <TextField
        label="M.I."
        placeholder="Optional"
        autoComplete="additional-name"
        autoCapitalize="characters"
        mask={initial}
        {...field('MI')}
      />
      <TextField
        label="Name on card"
        placeholder="Optional"
        autoCapitalize="characters"
        mask={nameOnCard}
        {...bind(screen, 'NameOnCard')}
      />
      <BirthDateField label="Birth date" {...field('TempBday')} />
      <GenderField value={screen.Gender} onChange={screen.ChangeGender} />
    </>
  )
})

export default view(RegStep3, screen => (
  <FormPage
    actions={<RegistrationSteps current="details" />}
    title="Your details"
    intro="You will sign in with your email address and a password of at least 8 characters, letters and digits mixed."
    action="NEXT"
    onSubmit={screen.NEXTOnClick}
  >
    {screen.isPersonalised ? <KnownHolder screen={screen} /> : <NewHolder screen={screen} />}
    <MobileField
      label="Mobile number"
      countryCode={{ list: screen.GetCountryCodes, ...bind(screen, 'CountryCodeVal') }}
      {...bind(screen, 'InputMobileNumber')}
      error={screen.errors.InputMobileNumber}
    />
    <TextField
      label="Email address"
      inputMode="email"
      autoComplete="email"
      mask={emailAddress}
      {...bind(screen, 'Email')}
      error={screen.errors.Email}
    />
    <NewPasswordField label="Password" {...bind(screen, 'Password')} error={screen.errors.Password} />
    <NewPasswordField label="Password again" {...bind(screen, 'PasswordConfirm')} error={screen.errors.PasswordConfirm} />
    <TermsCondition TriggerPopup={screen.ToggleTerms} />
  </FormPage>
))
