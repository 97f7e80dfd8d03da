import { type ComponentProps, type FormEvent, type ReactNode, useId, useLayoutEffect, useReducer, useRef } from 'react'
import type { Mask } from './masks'
import './forms.css'

export interface TextFieldProps
  extends Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'onInput' | 'onBlur' | 'onCompositionEnd' | 'ref'> {
  label: string
  value: string
  /** Hears what the field shows, within the same input event. */
  onChange: (value: string) => void
  mask?: Mask
  /** Marks the field; a text is shown below it. */
  error?: boolean | string
  before?: ReactNode
  after?: ReactNode
}

const anything: Mask = typed => typed

/**
 * The one text field of the app. It sets the input's text itself instead of letting React do it: some phone
 * keyboards compose whole words and repeat letters when the text changes under them, so while they do, only
 * the host's value follows the mask, and the field once the word is done.
 */
export function TextField({ label, value, onChange, mask = anything, error, before, after, ...attributes }: TextFieldProps) {
  const id = useId()
  const field = useRef<HTMLInputElement>(null)
  const state = useRef({ value, composing: false }).current
  const [, drawAgain] = useReducer((count: number) => count + 1, 0)

  // Also when the host has refused a change, and so passes the value that it had.
  useLayoutEffect(() => {
    const input = field.current
    if (input && input.value !== value && !(state.composing && state.value === value)) input.value = value
    state.value = value
  })

  function take(event: FormEvent<HTMLInputElement>) {
    const input = event.currentTarget
    const { isComposing, inputType = '' } = event.nativeEvent as InputEvent
    state.composing = event.type === 'input' && isComposing
    if (input.value === state.value) return
    const typed = { value: input.value, caret: input.selectionStart ?? input.value.length }
    const kept = mask(typed, state.value, inputType.endsWith('Forward'))
    if (kept.value !== input.value && !state.composing) {
      input.value = kept.value
      if (document.activeElement === input) input.setSelectionRange(kept.caret, kept.caret)
    }
    const changed = kept.value !== state.value
    state.value = kept.value
    if (changed) onChange(kept.value)
    drawAgain()
  }

  return (
    <div className="field">
      <label htmlFor={id}>{label}</label>
      <div className="field-box">
        {before}
        <input
          type="text"
          autoComplete="off"
          autoCorrect="off"
          autoCapitalize="none"
          spellCheck={false}
          {...attributes}
          id={id}
          ref={field}
          aria-invalid={Boolean(error)}
          aria-describedby={`${id}-error`}
          onInput={take}
          onCompositionEnd={take}
          // Some password managers fill a field in without a word.
          onBlur={take}
        />
        {after}
      </div>
      <p className="field-error" id={`${id}-error`}>
        {typeof error === 'string' && error}
      </p>
    </div>
  )
}
