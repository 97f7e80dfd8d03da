import type { Clock } from '@server/clock'
import { ANSWER, accounts, freeCards, type Holder, PASSWORD, type SampleCard } from '@server/sample/accounts'
import { MailingAddressRec, MemberDetailsMemD2Rec, MemberInfo2Rec } from '@/model/memberService'
import { block } from './blocking'
import type { Account, Card, Members, NewAccount, Person } from './records'
import { hashSecret, normalAnswer } from './secrets'

/** `2026-12-26` as the member service writes it: `12/26/2026`. */
export const serviceDate = (date: string) => `${date.slice(5, 7)}/${date.slice(8, 10)}/${date.slice(0, 4)}`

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

// All sample accounts share these hashes, because hashing is slow.
const samplePassword = hashSecret(PASSWORD)
const sampleAnswer = hashSecret(normalAnswer(ANSWER))

export function addAccount({ accounts }: Members, given: NewAccount): Account {
  const account: Account = {
    id: (accounts.at(-1)?.id ?? 1000) + 1,
    sessionPassword: given.password,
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

/** Adds a card. Its dates count from the clock's today. */
export function addCard(clock: Clock, { cards }: Members, sample: SampleCard, holder: Holder, owner?: Account): Card {
  const day = (days: number) => clock.now(days).slice(0, 10)
  const card: Card = {
    ...sample,
    name: `${holder.firstName} ${holder.initial} ${holder.lastName}`.toUpperCase(),
    since: day(sample.since),
    expires: day(sample.expires),
    blocked: sample.blocked ?? false,
    owner,
    person: personOf(holder),
    promos: new Set(),
  }
  cards.push(card)
  return card
}

export function sampleMembers(clock: Clock): Members {
  const members: Members = { accounts: [], cards: [], attempts: new Map(), codes: new Map(), registrations: [], links: [], pushes: [] }

  for (const { email, about: _, holder, passwordExpires, preference, questions, blocked, cards, ...sample } of accounts) {
    const account = addAccount(members, {
      ...sample,
      email,
      firstName: holder.firstName,
      mobile: holder.mobile,
      password: samplePassword,
      passwordExpires: clock.now(passwordExpires),
      preference: String(preference),
      questions: new Map(questions.map((id, at) => [String(at + 1), { id, answer: sampleAnswer }])),
    })
    if (blocked) block(clock, members, email)
    for (const card of cards) addCard(clock, members, card, holder, account)
  }
  for (const { holder, ...card } of freeCards) addCard(clock, members, card, holder)
  return members
}
