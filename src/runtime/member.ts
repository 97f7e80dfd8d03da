import type { AnyOperation as Operation } from '../model/operation'
import { MemberChanged } from './errors'
import { live } from './live'

const KEPT = 'tavo.user'

function kept(): number {
  const id = Number(globalThis.localStorage?.getItem(KEPT))
  return Number.isSafeInteger(id) && id > 0 ? id : 0
}

const state = live({ id: kept() })
let changes = 0
let leaving = 0
let lost = async () => {}

/** The signed-in member's id, 0 for a guest. It outlives restarts. */
export const userId = () => state.id

/** Changes with every change of member: whoever remembers it can tell whether the member is still the same. */
export const memberTurn = () => changes

/** Gives a check that ends the action once somebody else is signed in than now: nothing of one member may reach another. */
export function onlyForThisMember(): () => void {
  const turn = changes
  return () => {
    if (turn !== changes) throw new MemberChanged()
  }
}

/** What to do when the server no longer knows the member's session. */
export function whenSessionIsLost(action: () => Promise<void>): void {
  lost = action
}

export function setUserId(id: number): void {
  if (id === state.id) return
  state.id = id
  changes += 1
  globalThis.localStorage?.setItem(KEPT, String(id))
}

/**
 * Takes over who the server says is signed in, and says whether the member's session was lost. An answer to a
 * request from before the last change is old news: a guest's slow picture must not sign a new member out.
 */
export async function heardOfUser(id: number, turn: number, session: Operation['session']): Promise<boolean> {
  if (turn !== changes || id === state.id) return false
  if (session === (id === 0 ? 'ends' : 'starts')) {
    setUserId(id)
    return false
  }
  // The answer that would have signed the member in did not get here: on this phone nobody is.
  if (state.id === 0) return false
  // Other answers can overtake that of the sign-out.
  if (leaving > 0) return false
  setUserId(0)
  await lost()
  return true
}

/** Waits for a sign-out. */
export async function whileLeaving<T>(action: () => Promise<T>): Promise<T> {
  leaving += 1
  try {
    return await action()
  } finally {
    leaving -= 1
  }
}
