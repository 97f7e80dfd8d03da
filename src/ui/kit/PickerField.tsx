import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { errorMessage } from '@/runtime/errors'
import type { Query } from '@/runtime/query'
import { Choices } from './Choices'
import type { FieldProps } from './Field'
import { ButtonField } from './Field'
import { chevronDownOutline } from './icons'
import { EmptyState, FailedState } from './States'
import { Loading } from './Waiting'

interface Props<T> extends FieldProps {
  list: Query<{ readonly List: readonly T[] }>
  textOf: (row: T) => string
  placeholder?: string
}

/** Chooses one text from a list that the server holds. A list that is not there yet is fetched when it opens. */
function Picker<T>({ list, textOf, value, onChange, placeholder = 'Please choose', ...field }: Props<T>) {
  const [isOpen, setOpen] = useState(false)
  function open() {
    if (list.status === 'idle' || list.status === 'failed') list.reload()
    setOpen(true)
  }
  function choose(text: string) {
    setOpen(false)
    onChange(text)
  }
  // While the list is fetched again, its rows may belong to an earlier choice in another field.
  const texts = list.fetched ? list.value.List.map(textOf) : []
  const current = texts.find(text => text.toUpperCase() === value.toUpperCase()) ?? ''
  return (
    <>
      <ButtonField {...field} value={value} placeholder={placeholder} icon={chevronDownOutline} onClick={open} />
      {isOpen && (
        <Choices
          title={field.label}
          choices={texts.map(text => ({ value: text, text }))}
          value={current}
          onChange={choose}
          onClose={() => setOpen(false)}
        >
          {list.status === 'fetching' && <Loading />}
          {list.status === 'failed' && <FailedState text={errorMessage(list.error)} onRetry={() => list.reload()} />}
          {list.fetched && texts.length === 0 && <EmptyState title="There is nothing to choose" />}
        </Choices>
      )}
    </>
  )
}

export const PickerField = observer(Picker)
