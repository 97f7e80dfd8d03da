import type { MailingAddressRec, MemberDetailsMemD2Rec, MemberInfo2Rec } from '@/model/memberService'

/** What the server stores about members. Types only. */

export interface Account {
  readonly id: number
  email: string
  /** The address in the application server's own user record. Only `UpdateUser` changes it. */
  userEmail: string
  firstName: string
  /** Hash that `ProcessLogin` checks at the start of a sign-in. */
  password: string
  /** Hash that `DoLogin` checks at its end. The real server also has two password stores. */
  sessionPassword: string
  passwordExpires: string
  agreed: boolean
  /** Promo category ids, each followed by ";". */
  interests: string
  /** Codes of the notification kinds that the member wants. */
  notification: string
  preference: string
  mobile: string
  /** Security questions by rank, "1" to "3". */
  readonly questions: Map<string, { readonly id: string; readonly answer: string }>
  facebook: string
  google: string
  /** The member skipped the offer to link a social account. */
  wantsNoLink: boolean
  /** Its last card was removed. Nobody can sign in to it, and its address is free for a new registration. */
  deactivated?: boolean
  /** The one phone that may hold the session, and the login address with which it was named. */
  phone?: { readonly session: string; readonly device: string; readonly email: string }
}

export type NewAccount = Pick<Account, 'email' | 'firstName' | 'mobile' | 'password' | 'passwordExpires'> & Partial<Account>

/** The personal data of a card's holder. */
export interface Person {
  readonly MemberDetails: MemberDetailsMemD2Rec
  readonly MailingAddress: MailingAddressRec
  readonly MemberInfo: MemberInfo2Rec
}

export interface Card {
  readonly number: string
  readonly type: string
  name: string
  readonly since: string
  expires: string
  readonly earned: number
  readonly spending: number
  balance: number
  blocked: boolean
  owner?: Account
  person: Person
  /** Ids of the stamp promotions that the card has redeemed. */
  readonly promos: Set<string>
}

/** Wrong tries in a row. Each kind has its own count, so a right password does not allow more guesses at an answer. */
export interface Attempts {
  readonly wrong: { readonly password?: number; readonly answer?: number }
  readonly blockedUntil: string
}

/** The last one-time code sent to a mobile number. */
export interface Code {
  /** Empty after too many wrong guesses. */
  code: string
  readonly until: string
  /** The request types that the code may confirm. */
  readonly purposes: readonly string[]
  wrong: number
  /** When this code and the unconfirmed ones before it were sent. */
  readonly sent: readonly string[]
}

/** What the holder of a temporary card has told about themselves. */
export type NewHolder = Pick<Card, 'name' | 'person'>

/** Takes effect when its mailed link is opened, so nobody can use an address that they cannot read. */
export interface Registration {
  readonly link: string
  readonly until: string
  readonly card: Card
  /** The account that gets the card, or the data of one to create. */
  readonly account: NewAccount
  readonly holder?: NewHolder
  /** For an account that exists and has no questions yet. */
  questions?: Account['questions']
}

/** A mailed link. Its id is random, so knowing it proves that the mail was read. */
export interface Link<Change = unknown> {
  readonly id: number
  readonly type: string
  readonly account: Account
  /** Where the mail went. */
  readonly address: string
  /** What takes effect when the link is opened. */
  readonly change: Change
  readonly until: string
  /** Somebody has read the mail. */
  opened: boolean
  used: boolean
}

/** A notification to a member's phones. */
interface Push {
  readonly userId: number
  readonly title: string
  readonly message: string
  /** The screen address that a tap opens; may be empty. */
  readonly launchUrl: string
  readonly sendAfter: string
  /** Set when it is sent. Ids keep growing over restarts of the server, so a phone can ask for "newer than". */
  id?: number
}

export interface Members {
  readonly accounts: Account[]
  readonly cards: Card[]
  readonly attempts: Map<string, Attempts>
  readonly codes: Map<string, Code>
  readonly registrations: Registration[]
  readonly links: Link[]
  readonly pushes: Push[]
}
