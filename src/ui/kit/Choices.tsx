import type { ReactNode } from 'react'
import { useEffect, useEffectEvent, useId, useLayoutEffect, useRef } from 'react'
import { onBackKey } from '@/device/backKey'
import { IconButton } from './Button'
import styles from './Choices.module.css'
import { closeOutline } from './icons'

interface Choice {
  readonly value: string
  readonly text: string
  /** Drawn at the end of the line. */
  readonly note?: string
}

interface Props {
  title: string
  choices: readonly Choice[]
  value: string
  onChange: (value: string) => void
  onClose: () => void
  /** Shown below the lines: a waiting text, or why there are none. */
  children?: ReactNode
}

/** A panel over the screen with one line for each choice. It is open as long as it is drawn. */
export function Choices({ title, choices, value, onChange, onClose, children }: Props) {
  const close = useEffectEvent(onClose)
  useEffect(() => onBackKey(() => close(), true), [])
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
      className={styles.choices}
      aria-labelledby={name}
      onCancel={event => {
        event.preventDefault()
        onClose()
      }}
      onClick={event => event.target === panel.current && onClose()}
    >
      <header>
        <h2 id={name}>{title}</h2>
        <IconButton icon={closeOutline} label="Close" onClick={onClose} />
      </header>
      <div className={styles.choicesList}>
        {choices.map(choice => (
          <button
            type="button"
            key={choice.value + choice.text}
            aria-current={choice.value === value}
            onClick={() => onChange(choice.value)}
          >
            <span className={styles.choice}>
              <span>{choice.text}</span>
              {choice.note}
            </span>
            <i className={styles.choiceMark} />
          </button>
        ))}
        {children}
      </div>
    </dialog>
  )
}
