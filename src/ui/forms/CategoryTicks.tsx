import type { TextLongIntegerBooleanRecord } from '../../model/state'
import './forms.css'

interface Props {
  value: readonly TextLongIntegerBooleanRecord[]
  onChange: (value: readonly TextLongIntegerBooleanRecord[]) => void
}

/** Promo categories to tick. */
export function CategoryTicks({ value, onChange }: Props) {
  const tick = (id: number, IS_SELECTED: boolean) => onChange(value.map(row => (row.CATEGORY_ID === id ? { ...row, IS_SELECTED } : row)))
  return (
    <ul className="ticks">
      {value.map(({ CATEGORY_ID, DESCRIPTION, IS_SELECTED }) => (
        <li key={CATEGORY_ID}>
          <label>
            <input type="checkbox" checked={IS_SELECTED} onChange={event => tick(CATEGORY_ID, event.target.checked)} />
            {DESCRIPTION}
          </label>
        </li>
      ))}
    </ul>
  )
}
