import { NO_REASON } from './errors'
import { live } from './live'

export type FeedbackKind = 'info' | 'success' | 'warning' | 'error'
interface Feedback {
  readonly id: number
  readonly kind: FeedbackKind
  readonly text: string
}

const state = live({ shown: undefined as Feedback | undefined, busy: 0 })
let last = 0

/** The message that is shown now. It stays when the screen changes. */
export const currentFeedback = () => state.shown
export const isBusy = () => state.busy > 0

export function showFeedback(kind: FeedbackKind, message: string): void {
  const text = message || (kind === 'error' ? NO_REASON : '')
  if (text === '') return
  last += 1
  state.shown = { id: last, kind, text }
}

export function dismissFeedback(id = last): void {
  if (state.shown?.id === id) state.shown = undefined
}

/** Shows the waiting overlay until the returned function is called. Screens use `this.busy()`. */
export function startBusy(): () => void {
  let ended = false
  state.busy += 1
  return () => {
    if (!ended) state.busy -= 1
    ended = true
  }
}
