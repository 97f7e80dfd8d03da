import { GetUserForUpdate } from '@/model/operations/signin'
import { callServer } from '@/runtime/server'
import { sql, transaction } from '@/store/sql'
import { LocalFormInputTempo, LocalLastLoggedInCards, LocalUserCards, LocalUserInfo } from '@/store/tables'
import { memberRow } from './member'

/**
 * Most operations name the account by its login address, so the phone must not keep an old one. While a change is
 * under way, the new address is noted in `LocalFormInputTempo`. The note stays if the answer is lost or the app is killed.
 */

/** The signed-in member's login address; empty for a guest. */
export const loginEmail = async () => (await memberRow())?.Email ?? ''

/** Whether a mailed link is for another account than that of the signed-in member. */
export async function isForOtherAccount(address: string): Promise<boolean> {
  const own = await loginEmail()
  return own !== '' && own.toUpperCase() !== address.toUpperCase()
}

/** Call it before the server is asked to change the address. The empty text removes the note. */
export async function notePendingEmail(Email: string): Promise<void> {
  await LocalFormInputTempo.CreateOrUpdate({ ...(await LocalFormInputTempo.first()), Email, EmailConfirmation: Email })
}

/** Gives the member's rows the new address, and removes the note. */
export function storeLoginEmail(oldEmail: string, newEmail: string): Promise<void> {
  const tables = [LocalUserCards, LocalLastLoggedInCards, LocalUserInfo]
  return transaction(
    ...tables.map(table => sql`UPDATE ${table} SET "Email" = ${newEmail} WHERE ${table.Email} = ${oldEmail}`),
    sql`UPDATE ${LocalFormInputTempo} SET "Email" = '', "EmailConfirmation" = ''`,
  )
}

/** After an interrupted change: asks the server whether the account has the new address. */
export async function refreshPendingEmail(): Promise<void> {
  const [member, pending] = await Promise.all([memberRow(), LocalFormInputTempo.first()])
  if (!member || !pending?.Email) return
  const { Record } = await callServer(GetUserForUpdate, { Id: member.Id })
  if (Record.User.Email === pending.Email) await storeLoginEmail(member.Email, pending.Email)
}
