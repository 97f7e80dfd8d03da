import type { SignedIn } from '@/core/member'
import { StoreUserInfo } from '@/core/member'
import type { AnyOperation, Inputs } from '@/model/operation'
import { ServerError } from '@/runtime/errors'
import { changingSession, setUserId } from '@/runtime/member'
import type { Call } from '@/runtime/server'
import { transaction } from '@/store/sql'
import { LocalUserCards, LocalUserInfo, LocalUserInfoTempo } from '@/store/tables'
import { clearMember, endUnusedSession, removeMember } from './signOut'

/**
 * The last step of every sign-in: the server opens the session, then one transaction replaces the member on the phone.
 * If the app is killed in between, the phone still has a guest, and the next start ends the server's session.
 */
export function signIn<O extends AnyOperation>(call: Call, operation: O, inputs: Inputs<O>, member: SignedIn): Promise<void> {
  return changingSession(async () => {
    let id = 0
    const onUser = (user: number) => {
      id = user
    }
    await call(operation, inputs, { onUser })
    if (id === 0) throw new ServerError('You could not be signed in. Please try again.')
    await transaction(...removeMember(), ...StoreUserInfo(id, member))
    setUserId(id)
  })
}

/** Ends a sign-in that was left half-way: its data leaves the phone, and the server forgets the password check. */
export async function abandonSignIn(): Promise<void> {
  if ((await LocalUserInfoTempo.count()) === 0) return
  await LocalUserInfoTempo.DeleteAll()
  endUnusedSession()
}

/** At the start of the app: takes the member from the database, and removes what an interrupted sign-in has left. */
export async function restoreMember(): Promise<void> {
  const [member, cards] = await Promise.all([LocalUserInfo.first(), LocalUserCards.count()])
  setUserId(member?.Id ?? 0)
  if (!member && cards > 0) await clearMember()
  if (!member) await abandonSignIn()
}
