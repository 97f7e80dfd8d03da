import { classes } from './classes'
import type { FieldProps } from './Field'
import styles from './FilterSelect.module.css'
import { Icon } from './Icon'
import { chevronDown } from './icons'

interface Props extends Pick<FieldProps<number>, 'label' | 'value' | 'onChange'> {
  options: readonly { readonly value: number; readonly text: string }[]
  /** The options are still being read. */
  loading?: boolean
}

/** A small drop-down above a list. Its first entry is its label, has the value 0, and means "no filter". */
export function FilterSelect({ label, value, onChange, options, loading }: Props) {
  const chosen = options.find(option => option.value === value)
  return (
    <div className={classes(styles.filter, chosen && styles.chosen)}>
      <span aria-hidden="true">{chosen?.text ?? label}</span>
      <Icon icon={chevronDown} />
      <select aria-label={label} aria-busy={loading} value={value} onChange={event => onChange(Number(event.target.value))}>
        <option value={0}>{label}</option>
        {options.map(option => (
          <option key={`${option.value} ${option.text}`} value={option.value}>
            {option.text}
          </option>
        ))}
      </select>
    </div>
  )
}
