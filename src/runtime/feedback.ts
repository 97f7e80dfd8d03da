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

/** Runs an action behind the waiting overlay, which goes on every outcome. */
export async function waiting<T>(action: () => Promise<T>): Promise<T> {
  state.busy += 1
  try {
    return await action()
  } finally {
    state.busy -= 1
  }
}

/** The same for what a tap starts: a second tap meanwhile does nothing. */
export async function busy<T>(action: () => Promise<T>): Promise<T | undefined> {
  return state.busy > 0 ? undefined : waiting(action)
}
