import type { TextLongIntegerBooleanRecord } from '@/model/state'
import { Checkbox } from '@/ui/kit/Checkbox'
import type { FieldProps } from '@/ui/kit/Field'
import { Rows } from '@/ui/kit/Rows'

/** Promo categories to tick. */
export function CategoryTicks({ value, onChange }: Pick<FieldProps<readonly TextLongIntegerBooleanRecord[]>, 'value' | 'onChange'>) {
  const tick = (id: number, IS_SELECTED: boolean) => onChange(value.map(row => (row.CATEGORY_ID === id ? { ...row, IS_SELECTED } : row)))
  return (
    <Rows>
      {value.map(({ CATEGORY_ID, DESCRIPTION, IS_SELECTED }) => (
        <Checkbox key={CATEGORY_ID} value={IS_SELECTED} onChange={on => tick(CATEGORY_ID, on)}>
          {DESCRIPTION}
        </Checkbox>
      ))}
    </Rows>
  )
}
