import type { Clock } from '@server/clock'
import type { Holder, SampleCard } from '@server/sample/accounts'
import { MailingAddressRec, MemberDetailsMemD2Rec, MemberInfo2Rec } from '@/model/memberService'
import { oneLine } from '@/model/texts'
import { serviceDate } from './envelope'
import type { Account, Card, Members, NewAccount, Person } from './records'

/** Creates accounts and cards: the samples, and those that members register or buy. */

function personOf({ address, ...holder }: Holder): Person {
  const [Address1, Address2, Address3, Address4, Zip] = address
  return {
    MemberDetails: MemberDetailsMemD2Rec({
      FirstName: holder.firstName,
      MI: holder.initial,
      LastName: holder.lastName,
      BirthDate: serviceDate(holder.born),
      Gender: holder.gender,
      Citizenship: 'Filipino',
      Mobile: holder.mobile,
    }),
    MailingAddress: MailingAddressRec({ Address1, Address2, Address3, Address4, Country: 'Philippines', Zip }),
    MemberInfo: MemberInfo2Rec({ WithDOBUpd: '0' }),
  }
}

export function addAccount({ accounts }: Members, given: NewAccount): Account {
  const account: Account = {
    id: (accounts.at(-1)?.id ?? 1000) + 1,
    sessionPassword: given.password,
    userEmail: given.email,
    agreed: false,
    interests: '',
    notification: '01;02;03;04',
    preference: '0',
    questions: new Map(),
    facebook: '',
    google: '',
    wantsNoLink: false,
    ...given,
  }
  accounts.push(account)
  return account
}

/** A name as it is printed on a card: in capitals, with one blank between its parts. */
export const printedName = (...parts: string[]) => oneLine(parts.join(' ')).toUpperCase()

/** Adds a card. Its dates count from the clock's today. */
export function addCard(clock: Clock, { cards }: Members, sample: SampleCard, holder: Holder, owner?: Account): Card {
  const card: Card = {
    ...sample,
    name: printedName(holder.firstName, holder.initial, holder.lastName),
    since: clock.day(sample.since),
    expires: clock.day(sample.expires),
    blocked: sample.blocked ?? false,
    owner,
    person: personOf(holder),
    promos: new Set(),
  }
  cards.push(card)
  return card
}
