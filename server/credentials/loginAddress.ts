/*
 * Gives an account a new login address and has it confirmed by mail. The change takes effect at
 * once in changeLoginAddress; opening the mailed link leaves the account as it is and marks the
 * link as used. Both link functions share one MailedLinks object, and openAddressLink looks the
 * link up by the id, address and type that mailAddressLink put into the query.
 */
import type { CallContext } from '@server/dispatch'
import { moveAttempts } from '@server/members/blocking'
import { DONE, refused } from '@server/members/envelope'
import { MailedLinks, revokeLinks } from '@server/members/links'
import { mail } from '@server/members/mails'
import type { Account } from '@server/members/records'
import { accountByEmail, signedIn } from '@server/members/rights'
import type { World } from '@server/world'
import type { Inputs } from '@/model/operation'
import type { ValidateEmail } from '@/model/operations/credentials'

const links = new MailedLinks('CEMAIL')

/** Phones store addresses of up to 250 characters. */
export const isAddress = (text: string) => text.length <= 250 && /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(text)

/** Gives the signed-in member's account another login address. */
export function changeLoginAddress(context: CallContext, email: string, newemail: string): typeof DONE {
  const { world } = context
  const account = signedIn(context)
  // A repeated request still names the old address.
  if (account.email === newemail) return DONE
  signedIn(context, email)
  if (!isAddress(newemail)) return refused('Invalid email address.')
  // An address without an account falls back to the member's own account, so a free address
  // passes, and so does one that already leads to this account.
  if ((accountByEmail(world, newemail) ?? account) !== account) return refused('This email address already belongs to another account.')
  // Whoever reads the old mailbox must not reach the account through a link in it.
  revokeLinks(world, account, account.email)
  // Must run before the assignment, while account.email is still the old key. Afterwards both keys
  // would be the same, and the count would stay behind under the old address.
  moveAttempts(world.members, account.email, newemail)
  account.email = newemail
  return DONE
}

export function mailAddressLink(context: CallContext, account: Account): void {
  const { id, type, address } = links.create(context, account, account.email)
  const inputs = new URLSearchParams({ EmailAddress: address, EmailNotifID: String(id), Type: type })
  const text = 'You now sign in to TAVO with this email address. Please open this link to confirm it.'
  mail(context.world, account, 'Confirm your new email address', text, `/RiROZAd2/CEMAILConfirmation?${inputs}`)
}

export function openAddressLink(world: World, { EmailAddress, EmailNotifID, Type }: Inputs<typeof ValidateEmail>) {
  const { isValid, code, link } = links.check(world, EmailNotifID, EmailAddress, Type)
  if (isValid) link.used = true
  return { MESSAGE_CODE: code, IS_VALID: isValid }
}
