import { MailingAddressRec, MemberDetailsMemD2Rec, MemberInfo2Rec } from '../../src/model/memberService'
import { ANSWER, accounts, freeCards, type Holder, PASSWORD, type SampleCard } from '../sample/accounts'
import type { World } from '../world'
import { block, type Tries } from './blocking'
import type { Code } from './codes'
import type { Link } from './mails'
import type { Push } from './pushes'
import type { Registration } from './registration'
import { asAnswer, stored } from './secrets'

export interface Account {
  readonly id: number
  readonly email: string
  firstName: string
  /** What the member service checks when a sign-in begins, and what opens the session at its end. */
  password: string
  sessionPassword: string
  passwordExpires: string
  agreed: boolean
  /** Promo categories, each with a ";" behind it. */
  interests: string
  /** Kinds of notification that the member wants. */
  notification: string
  preference: string
  mobile: string
  /** By rank, "1" to "3". */
  readonly questions: Map<string, { readonly id: string; readonly answer: string }>
  facebook: string
  google: string
  /** Has signed in without linking a social account when that was offered. */
  wantsNoLink: boolean
  /** The one phone that the member is signed in on. If the sign-in has not named it, the session's next question does. */
  phone?: { readonly session: string; device: string }
}

/** What the member service knows of a card's holder. */
export interface Person {
  readonly MemberDetails: MemberDetailsMemD2Rec
  readonly MailingAddress: MailingAddressRec
  readonly MemberInfo: MemberInfo2Rec
}

export interface Card {
  readonly number: string
  readonly type: string
  readonly name: string
  readonly since: string
  readonly expires: string
  readonly earned: number
  readonly spending: number
  balance: number
  blocked: boolean
  owner?: Account
  person: Person
  /** Stamp promotions that it has redeemed. */
  readonly promos: Set<string>
}

export interface Members {
  readonly accounts: Account[]
  readonly cards: Card[]
  readonly tries: Map<string, Tries>
  readonly codes: Map<string, Code>
  readonly registrations: Registration[]
  readonly links: Link[]
  readonly pushes: Push[]
}

/** `2026-12-26` as the member service writes it: `12/26/2026`. */
export const slashed = (date: string) => `${date.slice(5, 7)}/${date.slice(8, 10)}/${date.slice(0, 4)}`

function personOf({ address, ...holder }: Holder): Person {
  const [Address1, Address2, Address3, Address4, Zip] = address
  return {
    MemberDetails: MemberDetailsMemD2Rec({
      FirstName: holder.firstName,
      MI: holder.initial,
      LastName: holder.lastName,
      BirthDate: slashed(holder.born),
      Gender: holder.gender,
      Citizenship: 'Filipino',
      Mobile: holder.mobile,
    }),
    MailingAddress: MailingAddressRec({ Address1, Address2, Address3, Address4, Country: 'Philippines', Zip }),
    MemberInfo: MemberInfo2Rec({ WithDOBUpd: '0' }),
  }
}

// All samples share these, so that a new world costs no hashing.
const samplePassword = stored(PASSWORD)
const sampleAnswer = stored(asAnswer(ANSWER))

export type NewAccount = Pick<Account, 'email' | 'firstName' | 'mobile' | 'password' | 'passwordExpires'> & Partial<Account>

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

export function sampleMembers(world: World): Members {
  const members: Members = { accounts: [], cards: [], tries: new Map(), codes: new Map(), registrations: [], links: [], pushes: [] }
  const day = (days: number) => world.now(days).slice(0, 10)
  const addCard = ({ since, expires, blocked = false, ...card }: SampleCard, holder: Holder, owner?: Account) =>
    members.cards.push({
      ...card,
      name: `${holder.firstName} ${holder.initial} ${holder.lastName}`.toUpperCase(),
      since: day(since),
      expires: day(expires),
      blocked,
      owner,
      person: personOf(holder),
      promos: new Set(),
    })

  for (const { email, about: _, holder, passwordExpires, preference, questions, blocked, cards, ...sample } of accounts) {
    const account = addAccount(members, {
      ...sample,
      email,
      firstName: holder.firstName,
      mobile: holder.mobile,
      password: samplePassword,
      passwordExpires: world.now(passwordExpires),
      preference: String(preference),
      questions: new Map(questions.map((id, at) => [String(at + 1), { id, answer: sampleAnswer }])),
    })
    if (blocked) block(world, email, members)
    for (const card of cards) addCard(card, holder, account)
  }
  for (const { holder, ...card } of freeCards) addCard(card, holder)
  return members
}
