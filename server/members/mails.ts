import type { CallContext } from '@server/dispatch'
import { Refusal } from '@server/refusal'
import { contacts } from '@server/settings/contact'
import type { World } from '@server/world'
import { passwordLinks } from './links'
import type { Account } from './records'

/** Values for the tags in mails that the app composes. */
const tags: Readonly<Record<string, string>> = {
  TAVOINQUIRY1: `${contacts.MMContact1} or ${contacts.MMContact2} (Metro Manila)`,
  TAVOINQUIRY2: `${contacts.OMMContact1} or ${contacts.OMMContact2} (outside Metro Manila)`,
  TAVOINQUIRY3: `${contacts.GlobeContact} (Globe), ${contacts.SmartContact} (Smart) or ${contacts.SunContact} (Sun)`,
  REPLACEMENTFEE: 'PHP 100',
}

/** Turns the markup of a mail into plain text. */
export function plainText(markup: string): string {
  return markup
    .replace(/<#(\w+)#>/g, (tag, name) => tags[name] ?? tag)
    .replace(/<br\s*\/?>/g, '\n')
    .replace(/<li>/g, '• ')
    .replace(/<\/li>/g, '\n')
    .replace(/<\/?\w[^>]*>/g, '')
    .replace(/&lt;/g, '<')
    .replace(/&gt;/g, '>')
    .replace(/&amp;/g, '&')
    .trim()
}

type Reader = Pick<Account, 'email' | 'firstName'>

/** Sends a mail to the account's own address, not to one that the request names. */
export function mail(world: World, { email, firstName }: Reader, subject: string, text: string, link?: string): void {
  world.send({ kind: 'mail', to: email, subject, text: `Hello ${firstName},\n\n${text}\n\nYour TAVO team`, link })
}

export function mailPasswordLink(context: CallContext, account: Account): void {
  const { id, type } = passwordLinks.create(context, account, account.email)
  const inputs = new URLSearchParams({ EmailAddress: account.email, EmailNotifID: String(id), Type: type })
  const text = 'You have asked for a new password. Please open this link to choose one. If it was not you, you need not do anything.'
  mail(context.world, account, 'Password Reset Link', text, `/RiROZAd2/ResetPassword?${inputs}`)
}

export const mailPasswordChanged = (world: World, account: Account) =>
  mail(world, account, 'Your password has been changed', 'If it was not you who changed it, please call us at once.')

/** Confirms a reset to the account whose link this session has used, once. */
export function mailResetDone({ world, session }: CallContext): void {
  const link = session.state.passwordLink
  if (!link?.used) throw new Refusal('NotAllowed', 'This mail could not be sent.', 403)
  session.state.passwordLink = undefined
  mailPasswordChanged(world, link.account)
}
