/*
 * Draws one radio button for each entry of GENDERS and reports a choice through onChange. The
 * parent holds the selection, so a value that is not in the list leaves both unchecked.
 */
import { useId } from 'react'
import styles from './GenderField.module.css'

export const GENDERS = [
  { value: 1, text: 'Male', body: 'M7 8h10v7h-2v8H9v-8H7z' },
  { value: 2, text: 'Female', body: 'M9 8h6l3.5 10h-4v5h-5v-5h-4z' },
]

/** Two round options, each with a figure. */
export function GenderField({ value, onChange }: { value: number; onChange: (value: number) => unknown }) {
  // Radio buttons exclude one another by name, so each field needs its own.
  const name = useId()
  return (
    <fieldset className={styles.genders}>
      <legend>Gender</legend>
      {GENDERS.map(gender => (
        <label key={gender.value}>
          <input type="radio" name={name} checked={gender.value === value} onChange={() => onChange(gender.value)} />
          <svg viewBox="0 0 24 24" aria-hidden="true">
            <circle cx="12" cy="4" r="3" />
            <path d={gender.body} />
          </svg>
          {gender.text}
        </label>
      ))}
    </fieldset>
  )
}
