import { type ComponentProps, type FormEvent, type ReactNode, useEffect, useLayoutEffect, useReducer, useRef } from 'react'
import type { FieldProps } from './Field'
import { FieldBox } from './Field'
import type { Mask } from './mask'

export interface TextFieldProps
  extends FieldProps,
    Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'onInput' | 'onBlur' | 'onCompositionEnd' | 'ref'> {
  mask?: Mask
  /** Runs when the field loses the focus. */
  onLeave?: () => void
  note?: string
  hideLabel?: boolean
  /** Drawn inside the box, before and after the text. `className` goes to the box. */
  before?: ReactNode
  after?: ReactNode
}

const noMask: Mask = typed => typed

/**
 * The app's text field. It sets the input's text itself, not through React. Some phone keyboards compose whole words,
 * and repeat letters if the text changes meanwhile. So during a composition only the bound value follows the mask.
 */
export function TextField({
  label,
  value,
  onChange,
  mask = noMask,
  error,
  note,
  onLeave,
  hideLabel,
  className,
  before,
  after,
  ...attributes
}: TextFieldProps) {
  const field = useRef<HTMLInputElement>(null)
  const state = useRef({ value, composing: false }).current
  const [, redraw] = useReducer((count: number) => count + 1, 0)

  // Runs after every drawing, so the text is also reset when the screen has refused a change.
  useLayoutEffect(() => {
    const input = field.current
    if (input && input.value !== value && !(state.composing && state.value === value)) input.value = value
    state.value = value
  })

  // A page's content is rendered a moment after React has mounted it. Before that, a field in it cannot take the focus.
  useEffect(() => {
    if (attributes.autoFocus)
      void field.current
        ?.closest('ion-content')
        ?.getScrollElement()
        .then(() => field.current?.focus())
  }, [attributes.autoFocus])

  function applyMask(event: FormEvent<HTMLInputElement>) {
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
    redraw()
  }

  return (
    <FieldBox label={label} error={error} note={note} hideLabel={hideLabel} className={className}>
      {fieldAttributes => (
        <>
          {before}
          <input
            type="text"
            autoComplete="off"
            autoCorrect="off"
            autoCapitalize="none"
            spellCheck={false}
            {...attributes}
            {...fieldAttributes}
            ref={field}
            onInput={applyMask}
            onCompositionEnd={applyMask}
            onBlur={event => {
              // Some password managers fill in a field without an input event.
              applyMask(event)
              onLeave?.()
            }}
          />
          {after}
        </>
      )}
    </FieldBox>
  )
}
