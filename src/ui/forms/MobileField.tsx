import { FieldButton } from '@/ui/kit/Field'
import { Icon } from '@/ui/kit/Icon'
import { chevronDownOutline } from '@/ui/kit/icons'
import { TextField, type TextFieldProps } from '@/ui/kit/TextField'
import styles from './MobileField.module.css'
import { mobileNumber } from './masks'

interface Props extends Omit<TextFieldProps, 'mask' | 'before'> {
  countryCode: string
  /** Opens the list of countries. Without it, the code cannot be changed. */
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
          <FieldButton className={styles.countryCode} aria-label={`Country code ${countryCode}`} onClick={onTapCountryCode}>
            {countryCode}
            <Icon icon={chevronDownOutline} />
          </FieldButton>
        ) : (
          <span className={styles.countryCode}>{countryCode}</span>
        )
      }
    />
  )
}
