import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { CountryCodesRecord } from '@/model/content'
import type { Query } from '@/runtime/query'
import { Choices } from '@/ui/kit/Choices'
import { FieldButton } from '@/ui/kit/Field'
import { Icon } from '@/ui/kit/Icon'
import { chevronDownOutline } from '@/ui/kit/icons'
import { TextField, type TextFieldProps } from '@/ui/kit/TextField'
import styles from './MobileField.module.css'
import { mobileNumber } from './masks'

interface CountryCodeProps {
  /** The screen's `GetCountryCodes`. */
  list: Query<{ readonly List: readonly CountryCodesRecord[] }>
  value: string
  onChange: (code: string) => void
}

/** The button that opens the list of countries. If the list could not be fetched, a tap tries again. */
const CountryCode = observer(({ list, value, onChange, disabled }: CountryCodeProps & { disabled?: boolean }) => {
  const [isOpen, setOpen] = useState(false)
  function open() {
    if (list.status === 'failed') list.reload()
    setOpen(true)
  }
  function choose(code: string) {
    setOpen(false)
    onChange(code)
  }
  const choices = list.value.List.map(({ CountryCodes: row }) => ({ value: row.COUNTRYCODE, text: row.COUNTRY, note: row.COUNTRYCODE }))
  return (
    <>
      <FieldButton className={styles.countryCode} aria-label={`Country code ${value}`} disabled={disabled} onClick={open}>
        {value}
        <Icon icon={chevronDownOutline} />
      </FieldButton>
      {isOpen && list.hasValue && (
        <Choices title="Country code" choices={choices} value={value} onChange={choose} onClose={() => setOpen(false)} />
      )}
    </>
  )
})

interface Props extends Omit<TextFieldProps, 'mask' | 'before'> {
  /** A fixed code, or one to choose: `{{ list: screen.GetCountryCodes, ...bind(screen, 'CountryCodeVal') }}`. */
  countryCode: string | CountryCodeProps
}

/** The national part of a mobile number, behind its country code. */
export function MobileField({ countryCode, ...field }: Props) {
  const isFixed = typeof countryCode === 'string'
  /** The text may begin with the code that is chosen now. */
  function chooseCountry(code: string) {
    if (!isFixed) countryCode.onChange(code)
    field.onChange(mobileNumber(code)({ value: field.value, caret: 0 }, '').value)
  }
  return (
    <TextField
      inputMode="numeric"
      autoComplete="tel-national"
      {...field}
      mask={mobileNumber(isFixed ? countryCode : countryCode.value)}
      before={
        isFixed ? (
          <span className={styles.countryCode}>{countryCode}</span>
        ) : (
          <CountryCode {...countryCode} onChange={chooseCountry} disabled={field.disabled} />
        )
      }
    />
  )
}
