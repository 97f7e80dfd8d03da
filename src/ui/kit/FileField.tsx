import { useRef } from 'react'
import type { FieldProps } from './Field'
import { FieldBox, FieldButton } from './Field'
import styles from './FileField.module.css'
import { Icon } from './Icon'
import { attachOutline, closeOutline } from './icons'

/** The phone's own file picker, invisible over the name of the chosen file. `accept` lists media types. */
export function FileField({ value, onChange, accept, disabled, ...field }: FieldProps<File | undefined> & { accept?: string }) {
  const input = useRef<HTMLInputElement>(null)
  function choose(picker: HTMLInputElement) {
    const file = picker.files?.[0]
    if (file) onChange(file)
    // Without this, choosing the same file again would raise no event.
    picker.value = ''
  }
  function remove() {
    onChange(undefined)
    input.current?.focus()
  }
  return (
    <FieldBox {...field}>
      {attributes => (
        <>
          <span className={styles.picker}>
            <Icon icon={attachOutline} />
            <span aria-live="polite">{value?.name ?? 'Choose a file'}</span>
            <input type="file" ref={input} {...attributes} accept={accept} disabled={disabled} onChange={event => choose(event.target)} />
          </span>
          {value && (
            <FieldButton aria-label={`Remove ${value.name}`} onClick={remove}>
              <Icon icon={closeOutline} />
            </FieldButton>
          )}
        </>
      )}
    </FieldBox>
  )
}
