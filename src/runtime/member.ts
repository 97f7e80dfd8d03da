import { MemberChanged } from './errors'
import { live } from './live'

/**
 * Who is signed in. The member's row in `LocalUserInfo` is the one stored truth; this is its copy in memory.
 * Only `session/` changes either of them.
 */
const state = live({ id: 0 })
let version = 0
let sessionChanges = 0
let mismatchHandler = async () => {}

/** The signed-in member's id, 0 for a guest. */
export const userId = () => state.id

/** Grows with every change of member. */
export const memberVersion = () => version

/** Returns a check that throws once the member has changed. Call it before a write that follows a long wait. */
export function memberGuard(): () => void {
  const atStart = version
  return () => {
    if (atStart !== version) throw new MemberChanged()
  }
}

export function setUserId(id: number): void {
  if (id === state.id) return
  version += 1
  state.id = id
}

/** Sets what happens when the server names another user than the phone has. */
export function onSessionMismatch(handler: () => Promise<void>): void {
  mismatchHandler = handler
}

/** Runs a sign-in or sign-out. Phone and server disagree for a moment then, so their users are not compared meanwhile. */
export async function changingSession<T>(action: () => Promise<T>): Promise<T> {
  sessionChanges += 1
  try {
    return await action()
  } finally {
    sessionChanges -= 1
  }
}

/**
 * Compares the user in an answer with the phone's. An answer to a request from before the last change of member
 * is ignored; otherwise a guest's slow picture would sign the new member out.
 */
export async function checkServerUser(id: number, versionAtRequest: number): Promise<void> {
  if (versionAtRequest === version && sessionChanges === 0 && id !== state.id) await loseSession()
}

/** The server no longer knows the phone's member. */
export async function loseSession(): Promise<void> {
  const wasMember = state.id !== 0
  await mismatchHandler()
  if (wasMember) throw new MemberChanged()
}
