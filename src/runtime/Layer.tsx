import { type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'

interface Covering {
  readonly element: HTMLElement
  /** What had the focus, and gets it back. */
  before: Element | null
}

/** What lies over the screen, the newest last. */
let layers: Covering[] = []

/** Only the newest layer can be touched, focused and read. Messages always can. */
function settle(): void {
  const top = layers.at(-1)?.element
  for (const element of document.querySelectorAll<HTMLElement>('#app > :not(.feedback)')) {
    element.inert = top !== undefined && element !== top
  }
}

/** The browser would let the focus out to its own buttons at either end. */
function keepInside(layer: HTMLElement, event: KeyboardEvent): void {
  const stops = [...layer.querySelectorAll<HTMLElement>('a[href], :is(button, input, select, textarea):enabled, [tabindex="0"]')]
  const [edge, next] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]]
  if (next && document.activeElement !== edge && document.activeElement !== layer) return
  event.preventDefault()
  next?.focus()
}

function cover(covering: Covering): () => void {
  const { element } = covering
  layers.push(covering)
  settle()
  if (!element.contains(document.activeElement)) element.focus()
  element.addEventListener('keydown', event => {
    if (event.key === 'Tab') keepInside(element, event)
    if (event.key === 'Escape') element.querySelector<HTMLElement>('[data-closes]')?.click()
  })
  return () => {
    const hadFocus = element.contains(document.activeElement) || document.activeElement === document.body
    layers = layers.filter(other => other !== covering)
    settle()
    // A popup often opens while the waiting overlay is still there: it takes over whom to give the focus back to.
    for (const other of layers) if (element.contains(other.before)) other.before = covering.before
    if (hadFocus && covering.before instanceof HTMLElement) covering.before.focus()
  }
}

interface Props {
  /** What a screen reader says when the layer opens. */
  label: string
  role?: 'dialog' | 'alertdialog'
  className: string
  children: ReactNode
}

/**
 * Lies over the whole app while it is drawn: the screen behind rests, and the focus comes here and goes back
 * afterwards. Escape presses the control that is marked with `data-closes`.
 */
export function Layer({ label, role = 'dialog', className, children }: Props) {
  const element = useRef<HTMLDivElement>(null)
  const [before] = useState(() => document.activeElement)
  useLayoutEffect(() => cover({ element: element.current as HTMLElement, before }), [before])
  const dialog = { role, 'aria-modal': true, 'aria-label': label, tabIndex: -1 }
  return createPortal(
    <div ref={element} className={`layer ${className}`} {...dialog}>
      {children}
    </div>,
    document.getElementById('app') as HTMLElement,
  )
}

/** The one look of waiting. It lies above everything but messages. */
export const Waiting = ({ text = 'Please wait...' }) => (
  <Layer label={text} className="waiting">
    <div className="waiting-card">
      <span className="spinner" />
      {text}
    </div>
  </Layer>
)
