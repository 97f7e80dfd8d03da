import { IonIcon } from '@ionic/react'
import { chevronDownOutline } from 'ionicons/icons'
import { mobileNumber } from './masks'
import { TextField, type TextFieldProps } from './TextField'

interface Props extends Omit<TextFieldProps, 'mask' | 'before'> {
  countryCode: string
  /** Opens the list of countries; without it the code stands fixed. */
  onTapCountryCode?: () => void
}

/** The national part of a mobile number, behind its country code. */
export function MobileField({ countryCode, onTapCountryCode, ...field }: Props) {
  return (
    <TextField
      inputMode="numeric"
      autoComplete="tel-national"
      {...field}
      mask={mobileNumber(countryCode)}
      before={
        onTapCountryCode ? (
          <button type="button" className="field-button country-code" aria-label={`Country code ${countryCode}`} onClick={onTapCountryCode}>
            {countryCode}
            <IonIcon aria-hidden icon={chevronDownOutline} />
          </button>
        ) : (
          <span className="country-code">{countryCode}</span>
        )
      }
    />
  )
}
