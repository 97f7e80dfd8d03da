import { live } from './live'

export type FeedbackKind = 'info' | 'success' | 'warning' | 'error'
export interface Feedback {
  readonly id: number
  readonly kind: FeedbackKind
  readonly text: string
}

const state = live({ shown: undefined as Feedback | undefined, busy: 0 })
let last = 0

/** The one message that stands on the screen, whichever screen that is. */
export const shownFeedback = () => state.shown
export const isBusy = () => state.busy > 0

export function showFeedback(kind: FeedbackKind, text: string): void {
  if (text === '') return
  last += 1
  state.shown = { id: last, kind, text }
}

export function dismissFeedback(id = last): void {
  if (state.shown?.id === id) state.shown = undefined
}

/** Runs an action behind the waiting overlay, which goes on every outcome, or earlier when `ends` is told to. */
export async function waiting<T>(action: () => Promise<T>, ends = (_: () => void) => {}): Promise<T> {
  let ended = false
  const end = () => {
    if (!ended) state.busy -= 1
    ended = true
  }
  state.busy += 1
  ends(end)
  try {
    return await action()
  } finally {
    end()
  }
}
