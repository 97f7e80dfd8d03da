/*
 * Draws a native checkbox and a group of radio buttons. Neither keeps the value itself: a tap
 * reports the new one through `onChange`, and the mark moves once the caller passes it back as
 * `value`.
 */
import type { ReactNode } from 'react'
import { useId } from 'react'
import styles from './Checkbox.module.css'
import type { FieldProps } from './Field'
import { Rows } from './Rows'

interface Props extends Omit<FieldProps<boolean>, 'label' | 'error'> {
  /**
   * Only a flag, as no error text is drawn. It sets `aria-invalid`, by which `showFirstError`
   * finds the box.
   */
  error?: boolean
  children: ReactNode
}

export const Checkbox = ({ value, onChange, disabled, error, children }: Props) => (
  <label className={styles.option}>
    <input type="checkbox" checked={value} disabled={disabled} aria-invalid={error} onChange={event => onChange(event.target.checked)} />
    <span>{children}</span>
  </label>
)

interface RadioProps<T> extends Omit<FieldProps<T>, 'error'> {
  options: readonly { readonly value: T; readonly text: string }[]
  /** A tap on the option that is already checked. */
  onReselect?: (value: T) => void
}

/**
 * With 2 checked, a tap on 3 calls only `onChange(3)`, as the click handler still compares with 2.
 * A tap on 2 changes nothing and calls only `onReselect(2)`.
 */
export function RadioGroup<T extends string | number>({ label, value, onChange, onReselect, options, disabled }: RadioProps<T>) {
  // Ties the radios together, and keeps two groups on one page from unchecking each other.
  const name = useId()
  return (
    <fieldset className={styles.group} disabled={disabled}>
      <legend>{label}</legend>
      <Rows>
        {options.map(option => (
          <label key={option.value} className={styles.option}>
            <input
              type="radio"
              name={name}
              checked={option.value === value}
              onChange={() => onChange(option.value)}
              onClick={() => option.value === value && onReselect?.(value)}
            />
            <span>{option.text}</span>
          </label>
        ))}
      </Rows>
    </fieldset>
  )
}
