import type { CallContext } from '@server/dispatch'
import { cardByNumber, cardsOf } from '@server/members/cards'
import { decrypt, encrypt } from '@server/members/encryption'
import { DONE, refused } from '@server/members/envelope'
import { LINK_CODES, MailedLinks } from '@server/members/links'
import { mail } from '@server/members/mails'
import type { Account, Card } from '@server/members/records'
import { accountByEmail, memberOf, orRefuse, sameEmail, signedIn } from '@server/members/rights'
import { plainPage } from '@server/page'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import type { Hono } from 'hono'
import { html } from 'hono/html'
import type { Inputs } from '@/model/operation'
import type { UpdateEmailPreferSendEmail } from '@/model/operations/credentials'
import { isAddress } from './loginAddress'

const links = new MailedLinks<{ readonly card: Card; readonly hashcode: string }>('UESENDEML')

const PATH = '/local/notification-email'

type Request = Inputs<typeof UpdateEmailPreferSendEmail>

function setAddress(card: Card, EmailAddress: string): void {
  card.person = { ...card.person, MemberDetails: { ...card.person.MemberDetails, EmailAddress } }
}

/** The screen for an expired link. Anybody can send a member a link to it, with any address. */
const RESEND = 'AccountPage/EmailPreferenceLink'

/** A member may name any address for a card of their own. A guest and a resend may only repeat the request that is still pending. */
function allowedCard(context: CallContext, { cardnum, email, newemail }: Request): Card | undefined {
  const { world } = context
  const card = cardByNumber(world, decrypt(cardnum))
  if (memberOf(context) && context.place !== RESEND) return orRefuse(card?.owner === signedIn(context, email) ? card : undefined)
  const account = accountByEmail(world, email)
  const pending = account && links.of(world, account).at(-1)
  return pending && !pending.used && pending.change.card === card && card.owner === account && sameEmail(pending.address, newemail)
    ? card
    : undefined
}

export function mailNotificationLink(context: CallContext, request: Request): typeof DONE {
  const card = allowedCard(context, request)
  if (!card?.owner) return refused('No change of this address waits for confirmation.')
  const { newemail: address, hashcode } = request
  if (!isAddress(address)) throw new Refusal('InvalidAddress', 'Invalid email address.')
  const { id } = links.create(context, card.owner, address, { card, hashcode })
  const text = `Please open this link to get the notifications for your card ending in ${card.number.slice(-4)} at this address.`
  const link = `${PATH}?${new URLSearchParams({ id: String(id), address, hashcode })}`
  mail(context.world, { email: address, firstName: card.owner.firstName }, 'Confirm your notification email address', text, link)
  return DONE
}

/** Sends notifications to the login address again, where they went to this one. */
export function dropNotificationAddress(world: World, account: Account, address: string): void {
  for (const card of cardsOf(world, account)) if (sameEmail(card.person.MemberDetails.EmailAddress, address)) setAddress(card, '')
}

const page = (text: string) => plainPage('Change Email Notification', html`<p>${text}</p><p><a href="/">Open TAVO</a></p>`)

/** The app has a screen for an expired link only. Every other outcome is a page of the server. */
export function notificationLinkRoute(app: Hono, world: () => World): void {
  app.get(PATH, http => {
    const { id, address = '', hashcode } = http.req.query()
    const { isValid, code, link } = links.check(world(), Number(id), address)
    if (!link || link.change.hashcode !== hashcode || link.change.card.owner !== link.account) {
      return http.html(page('This confirmation link is not valid.'), 404)
    }
    if (link.used) return http.html(page('This confirmation link has already been used.'))
    if (code === LINK_CODES.INVALID_EXPIRED_LINK) {
      // Encrypted, because an address stays in the browser's history.
      const InCardnumber = encrypt(link.change.card.number)
      const inputs = new URLSearchParams({ InRegisteredEmail: link.account.email, InDOVEmail: link.address, InCardnumber })
      return http.redirect(`/RiROZAd2/EmailPreferenceLink?${inputs}`)
    }
    if (!isValid) return http.html(page('A newer confirmation link has been sent. Please use that one.'))
    link.used = true
    setAddress(link.change.card, link.address)
    return http.html(page(`Your notifications now go to ${link.address}.`))
  })
}
