import { randomInt } from 'node:crypto'
import type { CallContext } from '@server/dispatch'
import type { World } from '@server/world'
import { EmailNotifMessageCodeStructureRec } from '@/model/content'
import { createOnce } from './createOnce'
import type { Account, Link } from './records'
import { sameEmail } from './rights'

export const LINK_CODES = EmailNotifMessageCodeStructureRec()

/** How long a mailed link works. */
export const LINK_SECONDS = 24 * 60 * 60

/** `link` is there for every known link, so that an expired one can be sent again. */
type Checked<Change> = { isValid: true; code: string; link: Link<Change> } | { isValid: false; code: string; link?: Link<Change> }

/**
 * The mailed links of one type: `const questionLinks = new MailedLinks<NewQuestions>('CSQ')`. `Change` is what waits
 * for the link to be opened. The caller sends the mail, and sets `used` when it has applied the change.
 */
export class MailedLinks<Change = void> {
  constructor(readonly type: string) {}

  /** The account's links, newest last. */
  of(world: World, account: Account): Link<Change>[] {
    return this.all(world).filter(link => link.account === account)
  }

  /** A new link for a mail to `address`. It supersedes the account's earlier links of this type. */
  create(context: CallContext, account: Account, address: string, change: Change): Link<Change> {
    const { world } = context
    const create = () => {
      const until = world.now(0, LINK_SECONDS)
      const link = { id: randomInt(1, 2 ** 48), type: this.type, account, address, change, until, opened: false, used: false }
      world.members.links.push(link)
      return link
    }
    return createOnce(context, create, link => !link.opened && link === this.of(world, account).at(-1))
  }

  /** An unknown id, or one with another address or type, gets the code of a superseded link. */
  check(world: World, id: number, address: string, type = this.type): Checked<Change> {
    const link = this.all(world).find(link => link.id === id && link.type === type && sameEmail(link.address, address))
    if (link) link.opened = true
    if (link?.used) return { isValid: false, code: LINK_CODES.INVALID_USED_LINK, link }
    if (!link || link !== this.of(world, link.account).at(-1)) return { isValid: false, code: LINK_CODES.INVALID_NOT_LATEST, link }
    if (link.until < world.now()) return { isValid: false, code: LINK_CODES.INVALID_EXPIRED_LINK, link }
    return { isValid: true, code: LINK_CODES.SUCCESS, link }
  }

  private all(world: World): Link<Change>[] {
    return world.members.links.filter(link => link.type === this.type) as Link<Change>[]
  }
}

/** Makes all links unknown that were mailed to this address for the account. */
export function revokeLinks({ members }: World, account: Account, address: string): void {
  const kept = members.links.filter(link => link.account !== account || !sameEmail(link.address, address))
  members.links.splice(0, members.links.length, ...kept)
}

/** Links to choose a new password. */
export const passwordLinks = new MailedLinks('FPW')
