import { IonIcon } from '@ionic/react'
import { closeOutline } from 'ionicons/icons'
import { useId, useLayoutEffect, useRef } from 'react'
import './forms.css'

export interface Choice {
  readonly value: string
  readonly text: string
  /** Stands at the end of the line. */
  readonly note?: string
}

interface Props {
  title: string
  choices: readonly Choice[]
  value: string
  onChange: (value: string) => void
  onClose: () => void
}

/** A panel over the screen with one line for each choice. It is open while its host draws it. */
export function Choices({ title, choices, value, onChange, onClose }: Props) {
  const panel = useRef<HTMLDialogElement>(null)
  const name = useId()
  useLayoutEffect(() => {
    const dialog = panel.current
    dialog?.showModal()
    dialog?.querySelector('[aria-current=true]')?.scrollIntoView({ block: 'center' })
    return () => dialog?.close() // gives the focus back
  }, [])
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the Escape key closes the panel as well
    <dialog
      ref={panel}
      className="choices"
      aria-labelledby={name}
      onCancel={event => {
        event.preventDefault()
        onClose()
      }}
      onClick={event => event.target === panel.current && onClose()}
    >
      <header>
        <h2 id={name}>{title}</h2>
        <button type="button" className="field-button" aria-label="Close" onClick={onClose}>
          <IonIcon aria-hidden icon={closeOutline} />
        </button>
      </header>
      <div className="choices-list">
        {choices.map(choice => (
          <button
            type="button"
            key={choice.value + choice.text}
            aria-current={choice.value === value}
            onClick={() => onChange(choice.value)}
          >
            <span className="choice">
              <span>{choice.text}</span>
              {choice.note}
            </span>
            <i className="choice-mark" />
          </button>
        ))}
      </div>
    </dialog>
  )
}
