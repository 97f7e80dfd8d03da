import { IconButton } from './Button'
import type { FieldProps } from './Field'
import { Form } from './Form'
import { Icon } from './Icon'
import { closeCircle, searchOutline } from './icons'
import styles from './SearchField.module.css'
import { TextField } from './TextField'

interface Props extends Pick<FieldProps, 'label' | 'value' | 'onChange'> {
  /** Runs for the keyboard's search key, and after the field was cleared. */
  onSearch: () => unknown
  autoFocus?: boolean
  maxLength?: number
}

export function SearchField({ label, value, onChange, onSearch, autoFocus, maxLength }: Props) {
  function clear() {
    onChange('')
    onSearch()
  }
  return (
    <search>
      <Form onSubmit={onSearch}>
        <TextField
          {...{ label, value, onChange, autoFocus, maxLength }}
          type="search"
          enterKeyHint="search"
          placeholder={label}
          hideLabel
          className={styles.box}
          before={<Icon icon={searchOutline} className={styles.icon} />}
          after={value !== '' && <IconButton icon={closeCircle} label="Clear the search" className={styles.clear} onClick={clear} />}
        />
      </Form>
    </search>
  )
}
