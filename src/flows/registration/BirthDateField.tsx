/*
 * Offers one birth date through a masked text field and a native date picker, both writing to the
 * same field value. That value is the typed text: birthDateOf converts it for the picker, and
 * typedDate turns a picked date back.
 */
import { dayOf } from '@/runtime/clock'
import { digitGroups } from '@/ui/forms/masks'
import type { FieldProps } from '@/ui/kit/Field'
import { Icon } from '@/ui/kit/Icon'
import { calendarOutline } from '@/ui/kit/icons'
import { TextField } from '@/ui/kit/TextField'
import styles from './BirthDateField.module.css'
import { birthDateOf, typedDate } from './dates'

/**
 * Groups of two, two and four digits: 12312001 reads 12/31/2001.
 */
const monthDayYear = digitGroups([2, 2, 4], '/')

/** A birth date to type, or to choose in the phone's date picker. */
export const BirthDateField = (field: FieldProps) => (
  <TextField
    {...field}
    inputMode="numeric"
    placeholder="MM/DD/YYYY"
    mask={monthDayYear}
    after={
      <span className={styles.picker}>
        <Icon icon={calendarOutline} />
        <input
          type="date"
          aria-label="Choose in a calendar"
          autoComplete="bday"
          max={dayOf()}
          value={birthDateOf(field.value)}
          onChange={event => field.onChange(typedDate(event.target.value))}
        />
      </span>
    }
  />
)
