import type { ComponentProps, ReactNode } from 'react'
import { useId } from 'react'
import { classes } from './classes'
import styles from './Field.module.css'
import { Icon } from './Icon'
import { chevronDownOutline } from './icons'

export interface FieldProps<T = string> {
  label: string
  value: T
  onChange: (value: T) => void
  /** Marks the field as faulty. A text is shown below it. */
  error?: boolean | string
  disabled?: boolean
}

interface Props extends Pick<FieldProps, 'label' | 'error'> {
  /** Shown below the field, unless there is an error to tell. */
  note?: string
  /** Only screen readers get the label. */
  hideLabel?: boolean
  className?: string
  /** Draws the control. The attributes tie it to its label and error. */
  children: (attributes: { id: string; 'aria-invalid': boolean; 'aria-describedby': string }) => ReactNode
}

/** The label, box and error line that all fields share. */
export function FieldBox({ label, error, note, hideLabel, className, children }: Props) {
  const id = useId()
  const problem = typeof error === 'string' && error
  return (
    <div className={styles.field}>
      <label htmlFor={id} className={classes(hideLabel && 'for-readers')}>
        {label}
      </label>
      <div className={classes(styles.fieldBox, className)}>
        {children({ id, 'aria-invalid': Boolean(error), 'aria-describedby': `${id}-note` })}
      </div>
      <p className={classes(styles.fieldNote, problem && styles.fieldError)} id={`${id}-note`}>
        {problem || note}
      </p>
    </div>
  )
}

/** A button inside a field's box. */
export const FieldButton = ({ className, ...button }: ComponentProps<'button'>) => (
  <button type="button" {...button} className={classes(styles.fieldButton, className)} />
)

interface ButtonFieldProps extends Omit<FieldProps, 'onChange'> {
  placeholder?: string
  icon: string
  onClick: () => unknown
}

/** Shows a value that cannot be typed. A tap opens a list, or tells why the value is fixed. */
export const ButtonField = ({ label, error, value, placeholder, icon, disabled, onClick }: ButtonFieldProps) => (
  <FieldBox label={label} error={error}>
    {attributes => (
      <button
        type="button"
        {...attributes}
        aria-label={`${label}: ${value || placeholder || 'empty'}`}
        className={styles.wholeButton}
        disabled={disabled}
        onClick={() => onClick()}
      >
        <span className={classes(styles.selectText, value === '' && styles.placeholder)}>{value || placeholder}</span>
        <Icon icon={icon} className={styles.selectIcon} />
      </button>
    )}
  </FieldBox>
)

type Native<Tag extends 'input' | 'textarea'> = FieldProps & Omit<ComponentProps<Tag>, 'value' | 'onChange'>

/** The phone's own date picker. The value is `2026-12-26`, or empty. */
export const DateField = ({ label, error, onChange, ...input }: Native<'input'>) => (
  <FieldBox label={label} error={error}>
    {attributes => (
      <>
        <input type="date" {...input} {...attributes} onChange={event => onChange(event.target.value)} />
        {/* A phone draws nothing in an empty date field. */}
        {input.value === '' && (
          <span aria-hidden="true" className={styles.datePlaceholder}>
            Please choose
          </span>
        )}
      </>
    )}
  </FieldBox>
)

export const TextArea = ({ label, error, note, onChange, ...area }: Native<'textarea'> & Pick<Props, 'note'>) => (
  <FieldBox label={label} error={error} note={note}>
    {attributes => <textarea rows={5} {...area} {...attributes} onChange={event => onChange(event.target.value)} />}
  </FieldBox>
)

interface SelectProps<T> extends FieldProps<T> {
  options: readonly { readonly value: T; readonly text: string }[]
  /** Shown while no option has the value. */
  placeholder?: string
  hideLabel?: boolean
}

/** The phone's own list, invisible over a text of ours. A visible `select` would cut off a long option. */
export function SelectField<T extends string | number>({
  value,
  onChange,
  options,
  placeholder = 'Please choose',
  disabled,
  ...field
}: SelectProps<T>) {
  const chosen = options.find(option => option.value === value)
  const choose = (text: string) => onChange((typeof value === 'number' ? Number(text) : text) as T)
  return (
    <FieldBox {...field}>
      {attributes => (
        <>
          <span aria-hidden="true" className={classes(styles.selectText, !value && styles.placeholder)}>
            {chosen?.text ?? placeholder}
          </span>
          <Icon icon={chevronDownOutline} className={styles.selectIcon} />
          <select {...attributes} value={value} disabled={disabled} onChange={event => choose(event.target.value)}>
            {!chosen && <option value={value}>{placeholder}</option>}
            {options.map(option => (
              <option key={option.value} value={option.value}>
                {option.text}
              </option>
            ))}
          </select>
        </>
      )}
    </FieldBox>
  )
}
