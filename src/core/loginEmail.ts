import { GeneralResponseRec } from '@/model/account'
import { boolean, email, record } from '@/model/fields'
import { parseOneOrMany, parseRecord } from '@/model/json'
import type { LocalUserInfoRec } from '@/model/local'
import { DONE, MemberDetailsItemRec } from '@/model/memberService'
import { ActionChangeEmail, SendEmailCEMAIL } from '@/model/operations/credentials'
import { AccountDetails } from '@/model/operations/member'
import { ActivationLink, GetUserForUpdate, UpdateUser } from '@/model/operations/signin'
import { handled, inBackground, NotRegistered } from '@/runtime/errors'
import { showFeedback } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { replyRefusal, type Sent, sendChange } from '@/runtime/sendChange'
import { type Call, callServer } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { sql, transaction } from '@/store/sql'
import { LocalFormInputTempo, LocalLastLoggedInCards, LocalUserCards, LocalUserInfo } from '@/store/tables'
import { memberCards } from './cards'
import { GetDevicePlatform, tryDeviceSession } from './device'
import { memberRow } from './member'
import { OpenChange } from './openChanges'
import { hasPassed } from './time'

/**
 * Most operations name the account by its login address, so the phone must not keep an old one. A change of it has
 * several steps, and may be interrupted after each.
 */

/** `isMade`: the account has the new address. The user record and the mails may still be missing. */
const openChange = new OpenChange('login address', record({ email: email(), isMade: boolean() }))

/** These requests also go out without the screen, at the next start. */
const call: Call = (operation, inputs, options) => callServer(operation, inputs, { place: 'AccountPage/ChangeEmail', ...options })

/** The signed-in member's login address; empty for a guest. After an interrupted change, the server is asked for it. */
export async function loginEmail(): Promise<string> {
  await handled('LoginEmail.Refresh', refreshLoginEmail)
  return (await memberRow())?.Email ?? ''
}

/** Whether a mailed link is for another account than that of the signed-in member. */
export async function isForOtherAccount(address: string): Promise<boolean> {
  const own = await loginEmail()
  return own !== '' && own.toUpperCase() !== address.toUpperCase()
}

/** The member's row, for operations that name the account. Without one, the sign-in opens. */
export async function signedInMember(): Promise<LocalUserInfoRec> {
  await loginEmail()
  const member = await memberRow()
  if (!member) throw new NotRegistered()
  return member
}

/** Gives the member's rows the new address. */
export function storeLoginEmail(oldEmail: string, newEmail: string): Promise<void> {
  const tables = [LocalUserCards, LocalLastLoggedInCards, LocalUserInfo]
  return transaction(
    ...tables.map(table => sql`UPDATE ${table} SET "Email" = ${newEmail} WHERE ${table.Email} = ${oldEmail}`),
    sql`UPDATE ${LocalFormInputTempo} SET "Email" = '', "EmailConfirmation" = ''`,
  )
}

/** Whether the member's account has this address. It may be that of another account. */
async function isLoginEmail(email: string): Promise<boolean> {
  const { Response } = await callServer(AccountDetails, { email }, { timeout: settings.tillTimeout })
  if (parseRecord(GeneralResponseRec, Response).MessageCode !== DONE) return false
  const numbers = parseOneOrMany(MemberDetailsItemRec, Response, 'MemberDetails').map(({ CardNumber }) => CardNumber)
  const own = await memberCards()
  return own.length === 0 || own.some(({ CardNumber }) => numbers.includes(CardNumber))
}

/** Changes the account's address. `completeEmailChange` does the rest. */
export async function changeLoginEmail(newemail: string): Promise<Sent<unknown>> {
  const email = await loginEmail()
  const earlier = await openChange.get()
  if (earlier && !earlier.isMade && earlier.email !== newemail) {
    // A note of the new change would replace that of the earlier one, which the server may have made.
    const isMade = await handled('LoginEmail.CheckEarlier', () => isLoginEmail(earlier.email))
    if (isMade !== false) return { outcome: 'unknown', reason: `Your change to ${earlier.email} is not finished.` }
  }
  await openChange.keep({ email: newemail, isMade: false })
  const sent = await sendChange(() => call(ActionChangeEmail, { email, newemail }), {
    refusal: answer => replyRefusal(answer, [DONE]),
    isMade: () => isLoginEmail(newemail),
  })
  // On a full phone, `refreshLoginEmail` notes it when there is room.
  if (sent.outcome === 'made') await handled('LoginEmail.NoteMade', () => noteMade(email, newemail))
  if (sent.outcome === 'refused') await (earlier ? openChange.keep(earlier) : openChange.end())
  return sent
}

async function noteMade(oldEmail: string, newEmail: string): Promise<void> {
  await storeLoginEmail(oldEmail, newEmail)
  // The server knows the phone by its member's address.
  await tryDeviceSession(call, newEmail)
  await openChange.keep({ email: newEmail, isMade: true })
}

let refreshing: Promise<void> | undefined
let completing: Promise<void> | undefined

/** After an interrupted change: asks the server whether it was made, and does what is left of it. */
export function refreshLoginEmail(): Promise<void> {
  refreshing ??= refresh().finally(() => {
    refreshing = undefined
  })
  return refreshing
}

async function refresh(): Promise<void> {
  const [member, open] = await Promise.all([memberRow(), openChange.get()])
  if (!member || !open) return
  if (!open.isMade) {
    if (!(await isLoginEmail(open.email))) {
      // The server may still be working on a request that was sent just now. Later, the old address must prove to be right.
      const isOld = hasPassed(open.keptAt, settings.callTimeout / 1000)
      if (isOld && (await isLoginEmail(member.Email))) await openChange.end()
      return
    }
    await noteMade(member.Email, open.email)
    showFeedback('success', `You now sign in with ${open.email}.`)
  }
  inBackground('LoginEmail.Complete', completeEmailChange)
}

/** Changes the user record and sends the mails, if an address was changed without them. */
export function completeEmailChange(): Promise<void> {
  completing ??= complete().finally(() => {
    completing = undefined
  })
  return completing
}

async function complete(): Promise<void> {
  const open = await openChange.get()
  if (!open?.isMade) return
  const { email: To } = open
  // The application server has its own record of the user, whose name is the login address.
  const { Record } = await call(GetUserForUpdate, { Id: userId() })
  await call(UpdateUser, { Source: { User: { ...Record.User, Username: To, Email: To } } })
  const FirstName = (await memberCards()).findLast(({ Email }) => Email === To)?.FirstName ?? ''
  await call(SendEmailCEMAIL, { To, From: settings.MailSenderAddress, FirstName, Platform: await GetDevicePlatform() })
  await call(ActivationLink, { email: To })
  // Another change may have begun meanwhile.
  if ((await openChange.get())?.email === To) await openChange.end()
}
