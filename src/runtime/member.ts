import { MemberChanged } from './errors'
import { live } from './live'

const KEPT = 'tavo.user'

function kept(): number {
  const id = Number(globalThis.localStorage?.getItem(KEPT))
  return Number.isSafeInteger(id) && id > 0 ? id : 0
}

const state = live({ id: kept() })
let changes = 0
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
 * Takes over who the server says is signed in. An answer to a request from before the last change is old
 * news: a guest's slow picture must not sign a new member out. Says whether the member's session was lost.
 */
export async function heardOfUser(id: number, turn: number, expected: boolean): Promise<boolean> {
  if (turn !== changes || id === state.id) return false
  const gone = id === 0 && !expected
  setUserId(id)
  if (gone) await lost()
  return gone
}
