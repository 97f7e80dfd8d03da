import type { ReactNode } from 'react'
import { useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { onBackKey } from '@/device/backKey'
import { classes } from './classes'
import styles from './Layer.module.css'

interface OpenLayer {
  readonly element: HTMLElement
  /** The element that gets the focus back. */
  focusedBefore: Element | null
}

/** The newest is last. */
let layers: OpenLayer[] = []

/** Only the newest layer and the feedback line can be touched, focused and read. */
function updateInert(): void {
  const top = layers.at(-1)?.element
  for (const element of document.querySelectorAll<HTMLElement>('#app > :not([aria-live])')) {
    element.inert = top !== undefined && element !== top
  }
}

/** Wraps the Tab key around at both ends, where the browser would move on to its own buttons. */
function trapFocus(layer: HTMLElement, event: KeyboardEvent): void {
  const stops = [...layer.querySelectorAll<HTMLElement>('a[href], :is(button, input, select, textarea):enabled, [tabindex="0"]')]
  const [edge, next] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]]
  if (next && document.activeElement !== edge && document.activeElement !== layer) return
  event.preventDefault()
  next?.focus()
}

function openLayer(layer: OpenLayer, takesBackKey: boolean): () => void {
  const { element } = layer
  layers.push(layer)
  updateInert()
  if (!element.contains(document.activeElement)) element.focus()
  const closer = () => element.querySelector<HTMLElement>('[data-closes]')
  // Otherwise the back key would leave the screen, or the app, from under the layer. A layer that is covered, such as by
  // the waiting overlay, stays as it is.
  const releaseBackKey = takesBackKey ? onBackKey(() => element.inert || closer()?.click(), true) : undefined
  element.addEventListener('keydown', event => {
    if (event.key === 'Tab') trapFocus(element, event)
    if (event.key === 'Escape') closer()?.click()
  })
  return () => {
    releaseBackKey?.()
    const hadFocus = element.contains(document.activeElement) || document.activeElement === document.body
    layers = layers.filter(other => other !== layer)
    updateInert()
    // A popup often opens while the waiting overlay is still up. It must give the focus back to the screen, not to the overlay.
    for (const other of layers) if (element.contains(other.focusedBefore)) other.focusedBefore = layer.focusedBefore
    if (hadFocus && layer.focusedBefore instanceof HTMLElement) layer.focusedBefore.focus()
  }
}

interface Props {
  /** What a screen reader says when the layer opens. */
  label: string
  role?: 'dialog' | 'alertdialog'
  /** With `false`, the phone's back key stays with the screen under the layer. */
  takesBackKey?: boolean
  className?: string
  children: ReactNode
}

/** Covers the whole app while it is drawn, and holds the focus. Escape and the back key press the control that has `data-closes`. */
export function Layer({ label, role = 'dialog', takesBackKey = true, className, children }: Props) {
  const element = useRef<HTMLDivElement>(null)
  const [focusedBefore] = useState(() => document.activeElement)
  useLayoutEffect(() => openLayer({ element: element.current as HTMLElement, focusedBefore }, takesBackKey), [focusedBefore, takesBackKey])
  const dialog = { role, 'aria-modal': true, 'aria-label': label, tabIndex: -1 }
  return createPortal(
    <div ref={element} className={classes(styles.layer, className)} {...dialog}>
      {children}
    </div>,
    document.getElementById('app') as HTMLElement,
  )
}

/** A card in the middle of a layer. For a plain message, use `this.popup`. */
export const Dialog = ({ className, children, ...layer }: Props) => (
  <Layer {...layer} className={styles.dialog}>
    <section className={classes(styles.panel, className)}>{children}</section>
  </Layer>
)
