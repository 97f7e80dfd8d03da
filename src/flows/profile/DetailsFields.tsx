/*
 * Draws the personal details form as four groups of fields, with the column name as the key to
 * label, error, lock and options. The entered values live in the `DetailsForm`, which also decides
 * what is locked, blocked or faulty. Controls write to it through `bind`, except province and
 * city, whose changes go through the screen. A locked column becomes a button that shows its value
 * and, unless disabled, asks the screen to explain the lock. As an observer, the component redraws
 * when live values that it has read change.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { dayOf } from '@/runtime/clock'
import { bind } from '@/runtime/view'
import { MobileField } from '@/ui/forms/MobileField'
import { limitInput, personName } from '@/ui/forms/masks'
import { Button } from '@/ui/kit/Button'
import { ButtonField, DateField, SelectField } from '@/ui/kit/Field'
import { lockClosedOutline } from '@/ui/kit/icons'
import { PickerField } from '@/ui/kit/PickerField'
import { TextField } from '@/ui/kit/TextField'
import type { DetailsForm } from './DetailsForm'
import type { Column } from './details'
import { LABELS } from './details'
import type { UpdateProfile } from './UpdateProfile'
import styles from './UpdateProfile.module.css'

interface Props {
  screen: UpdateProfile
  form: DetailsForm
}

/**
 * The text doubles as the value that the form holds, so `plain('Yes', 'No')` gives `{ value:
 * 'Yes', text: 'Yes' }` and its like for No. Rewording an option therefore changes the data too,
 * and a value held under the old wording no longer matches.
 */
const plain = (...texts: string[]) => texts.map(text => ({ value: text, text }))

/**
 * The keys must be column names, because `select` uses one key for both the field and its options.
 */
const OPTIONS = {
  Gender: [
    { value: '1', text: 'Male' },
    { value: '2', text: 'Female' },
  ],
  CivilStatus: plain('Single', 'Married', 'Separated', 'Widowed'),
  Citizenship: [
    { value: 'Filipino', text: 'Yes' },
    { value: 'Foreigner', text: 'No' },
  ],
  HomeOwnership: plain('Owned', 'Mortgaged', 'Rented', 'Living with relatives'),
  CarOwnership: plain('Yes', 'No'),
}

const addressLine = { mask: limitInput(/[a-z\d\s]/i, 100), autoCapitalize: 'words' }
/**
 * The middle initial spreads this too, but sets its own `mask` after the spread. The later prop
 * wins, so only the capitalisation is kept.
 */
const name = { mask: personName, autoCapitalize: 'words' }
/**
 * `as const` keeps `inputMode` as the literal `'numeric'`; without it the type would widen to
 * `string`.
 */
const digits = (longest: number) => ({ mask: limitInput(/\d/, longest), inputMode: 'numeric' }) as const

/** A locked field shows the same text as its control would. */
function shownValue({ details }: DetailsForm, column: Column): string {
  // The `&&` lets an empty gender stay empty instead of falling through to the second text.
  if (column === 'Gender') return details.Gender && (details.Gender === '1' ? 'Male' : 'Female')
  if (column === 'DOB') return details.DOB.replaceAll('-', '/')
  // `Filipino` is shown as Yes. A value outside the options is shown as it is, and so is an empty
  // one.
  if (column === 'Citizenship') return OPTIONS.Citizenship.find(({ value }) => value === details.Citizenship)?.text ?? details.Citizenship
  // This suits the `plain` options, whose value is their text. A column whose options show a
  // different text needs a case of its own above.
  return details[column]
}

const Group = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className={styles.group}>
    <h2>{title}</h2>
    {children}
  </section>
)

/** The fields of the personal details form. */
export const DetailsFields = observer(({ screen, form }: Props) => {
  // Until the member has tried to save, the empty object leaves each `errors[column]` undefined,
  // so no field is marked. After that the errors follow the edits.
  const errors = form.showsErrors ? form.errors : {}

  // The email row passes its own `value`, because an address that still waits for confirmation is
  // shown in place of the one in the form.
  function locked(column: Column, value = shownValue(form, column)) {
    // The button shows the land line with its area code, but the explanation gets the number
    // alone: for `02-1234567` it gets `1234567`.
    const explain = () => screen.explainLock(column, column === 'LandLine' ? form.InputLandLine : value)
    // A field that is locked by a pending change or by the chosen country stays tappable, so that
    // it can explain itself. On a read-only card the buttons are disabled, except the one for
    // email.
    const disabled = form.isReadOnly && column !== 'EmailNotification'
    return <ButtonField label={LABELS[column]} value={value} icon={lockClosedOutline} disabled={disabled} onClick={explain} />
  }

  /** Draws the control of a column, or only its value while it is locked. */
  function field(column: Column, control: (shared: { label: string; error?: string; disabled: boolean }) => ReactNode) {
    // The lock is tested before the block. With `OTHER_COUNTRY` chosen, the province becomes a
    // button that explains itself, while the street keeps its control, disabled and with its text.
    return form.isLocked(column)
      ? locked(column)
      : control({ label: LABELS[column], error: errors[column], disabled: form.isBlocked(column) })
  }

  // The server may hold a value that is not among the options. It is then shown as the placeholder.
  function select(column: keyof typeof OPTIONS, bound: { value: string; onChange: (value: string) => void }) {
    // `||` turns an empty value into `undefined`, so no empty text is passed as the placeholder.
    return field(column, shared => <SelectField {...shared} {...bound} options={OPTIONS[column]} placeholder={bound.value || undefined} />)
  }

  // Email is drawn with `locked` even when it may be changed, since editing starts from the button
  // beside it and not in the field. The land line is one column with two inputs: label and error
  // go to the number, and a lock replaces both inputs with one button.
  return (
    <>
      <Group title="About you">
        {field('DOB', shared => (
          <DateField {...shared} {...bind(form, 'Birthday')} max={dayOf()} autoComplete="bday" />
        ))}
        {select('Gender', bind(form, 'InputGender'))}
        {select('CivilStatus', bind(form, 'InputCivilStatus'))}
        {select('Citizenship', bind(form, 'InputAreYouFilipino'))}
      </Group>

      <Group title="How we reach you">
        <div className={styles.withButton}>
          {locked('EmailNotification', screen.unconfirmedEmail || form.EmailNtify)}
          {!form.isLocked('EmailNotification') && (
            <Button kind="link" aria-label="Edit the email address" onClick={() => screen.EDITEmailOnClick(form)}>
              Edit
            </Button>
          )}
          {screen.unconfirmedEmail && <small>We use this address once you have opened the link in our mail.</small>}
        </div>
        {field('LandLine', shared => (
          <div className={styles.landLine}>
            <TextField label="Area Code" {...bind(form, 'LandLineAreaCode')} {...digits(4)} />
            <TextField {...shared} {...bind(form, 'InputLandLine')} {...digits(12)} />
          </div>
        ))}
        {field('Mobile', shared => (
          <MobileField
            {...shared}
            {...bind(form, 'InputMobileNumber')}
            countryCode={{ list: screen.GetCountryCodes, ...bind(form, 'MobileCountryCode') }}
          />
        ))}
      </Group>

      <Group title="Your address">
        {field('Country', shared => (
          <PickerField {...shared} {...bind(form, 'InputCountry')} list={screen.GetCountry} textOf={({ Country }) => Country.Label} />
        ))}
        {field('Province', shared => (
          <PickerField
            {...shared}
            value={form.InputProvince}
            onChange={province => screen.OnClickSelectProvince(form, province)}
            list={screen.GetProvinces}
            textOf={({ Province }) => Province.ProvinceDescription}
          />
        ))}
        {field('Municipality', shared => (
          <PickerField
            {...shared}
            value={form.InputMunicipality}
            onChange={city => screen.OnClickSelectCity(form, city)}
            list={screen.GetCities}
            textOf={({ City }) => City.CityDescription}
            placeholder={shared.disabled ? 'Choose the province first' : undefined}
          />
        ))}
        {field('StreetName', shared => (
          <TextField {...shared} {...bind(form, 'InputBldgandStreetName')} {...addressLine} autoComplete="address-line1" />
        ))}
        {field('Barangay', shared => (
          <TextField {...shared} {...bind(form, 'InputVillageSubdivision')} {...addressLine} autoComplete="address-line2" />
        ))}
        {field('ZipCode', shared => (
          <TextField {...shared} {...bind(form, 'InputZipCode')} {...digits(6)} autoComplete="postal-code" />
        ))}
      </Group>

      <Group title="Your household">
        {select('HomeOwnership', bind(form, 'InputHomeOwnership'))}
        {select('CarOwnership', bind(form, 'InputCarOwnership'))}
        {field('MotherFirstName', shared => (
          <TextField {...shared} {...bind(form, 'InputMotherFirstName')} {...name} />
        ))}
        {field('MotherMiddleInitial', shared => (
          <TextField {...shared} {...bind(form, 'InputMotherMiddleInitial')} {...name} mask={limitInput(/[a-z]/i, 2)} />
        ))}
        {field('MotherLastName', shared => (
          <TextField {...shared} {...bind(form, 'InputMotherLastName')} {...name} />
        ))}
      </Group>
    </>
  )
})
