/** The sample members. Days are counted from today. */

/** Every sample account has this password, and this answer to each of its security questions. */
export const PASSWORD = 'Orla-2026'
export const ANSWER = 'Orla'

/**
 * The person behind a card. Unknown texts are empty, not left out, so code that reads them needs
 * no test for undefined.
 */
export interface Holder {
  readonly firstName: string
  readonly initial: string
  readonly lastName: string
  /**
   * Written as yyyy-MM-dd.
   */
  readonly born: string
  readonly gender: 1 | 2 // 1 male, 2 female
  readonly mobile: string
  /**
   * The order matters, as the parts are told apart by position only. All five are empty when no
   * address is known.
   */
  readonly address: readonly [street: string, village: string, city: string, province: string, zip: string]
}

export interface SampleCard {
  readonly number: string
  readonly type: '1' | '2' // 1 regular, 2 premium
  /**
   * Zero or less, as the card was issued in the past: -1460 is about four years ago.
   */
  readonly since: number
  /**
   * Negative once the card has expired: -45 means that it ran out 45 days ago.
   */
  readonly expires: number
  readonly earned: number
  /**
   * What is left of the earned amount, so it is never above it in these samples.
   */
  readonly balance: number
  readonly spending: number
  readonly blocked?: boolean
}

interface SampleAccount {
  readonly email: string
  readonly about: string
  readonly holder: Holder
  /**
   * Counted in days like the dates of the cards, so -3 is a password that expired three days ago.
   */
  readonly passwordExpires: number
  /** Has agreed to the terms. */
  readonly agreed: boolean
  /**
   * Concerns the whole account. A card has a flag of its own, and one can be set without the
   * other.
   */
  readonly blocked?: boolean
  /** Promo categories, as members choose them at sign-in. */
  readonly interests: string
  readonly preference: 0 | 1 | 2 // 1 security question, 2 one-time password, 0 not chosen
  /**
   * Numbers of the chosen questions, as texts. Empty for a member who has not chosen yet.
   */
  readonly questions: readonly string[]
  /** Addresses of linked social accounts. */
  readonly facebook?: string
  readonly google?: string
  /**
   * All of them share the holder of the account, which is why a SampleCard has none.
   */
  readonly cards: readonly SampleCard[]
}

/**
 * Without an account there is nowhere else to find the person, so the card brings its own holder.
 */
interface FreeCard extends SampleCard {
  readonly holder: Holder
}

/**
 * Also the holder of the regular free card, so that card and this account carry the same name and
 * birth date.
 */
const ana: Holder = {
  firstName: 'Ana',
  initial: 'L',
  lastName: 'Reyes',
  born: '1991-04-12',
  gender: 2,
  mobile: '+639175550101',
  address: ['12 Sampaguita Street', 'San Antonio', 'Makati', 'Metro Manila', '1203'],
}
/**
 * Also the holder of the premium free card, which matches this account in the same way.
 */
const ben: Holder = {
  firstName: 'Ben',
  initial: 'S',
  lastName: 'Cruz',
  born: '1984-11-03',
  gender: 1,
  mobile: '+639175550102',
  address: ['7 Mabini Avenue', 'Bagong Pag-asa', 'Quezon City', 'Metro Manila', '1105'],
}
/**
 * Has neither a mobile number nor an address, which suits the account whose first sign-in still
 * has to ask for everything.
 */
const carla: Holder = {
  firstName: 'Carla',
  initial: 'M',
  lastName: 'Santos',
  born: '1999-07-28',
  gender: 2,
  mobile: '',
  address: ['', '', '', '', ''],
}
const dan: Holder = {
  firstName: 'Dan',
  initial: 'R',
  lastName: 'Lim',
  born: '1978-02-19',
  gender: 1,
  mobile: '+639175550104',
  address: ['31 Colon Street', 'Santo Nino', 'Cebu City', 'Cebu', '6000'],
}
const eva: Holder = {
  firstName: 'Eva',
  initial: 'T',
  lastName: 'Garcia',
  born: '1988-12-30',
  gender: 2,
  mobile: '+639175550105',
  address: ['5 Rizal Drive', 'Fort Bonifacio', 'Taguig', 'Metro Manila', '1634'],
}
/**
 * Appears on a free card only, and has no sample account. The mobile number is in the local form
 * with a leading 0, unlike the others with +63, so code that reads numbers meets both forms.
 */
const fe: Holder = {
  firstName: 'Fe',
  initial: 'A',
  lastName: 'Navarro',
  born: '1995-09-05',
  gender: 2,
  mobile: '09175550106',
  address: ['88 Session Road', 'Malcolm Square', 'Baguio', 'Benguet', '2600'],
}

/**
 * A tuple instead of an array, so that a fixed position such as accounts[0] is known to exist. A
 * further account needs an entry here too.
 */
type Accounts = readonly [ana: SampleAccount, ben: SampleAccount, carla: SampleAccount, dan: SampleAccount, eva: SampleAccount]

/**
 * Each account stands for one situation at sign-in, which its about text sums up. The second has a
 * card for each state: valid for 210 days, premium, expired 45 days ago, and blocked although it
 * has 660 days left. Its email address is also used to find the card of the sample change request,
 * so the two must stay the same.
 */
export const accounts: Accounts = [
  {
    email: 'ana@example.com',
    about: 'one regular card, nothing left to ask at sign-in',
    holder: ana,
    passwordExpires: 75,
    agreed: true,
    interests: '5;9;',
    preference: 1,
    questions: ['1', '4', '6'],
    facebook: 'ana@example.com',
    cards: [{ number: '5888010020261017', type: '1', since: -1460, expires: 400, earned: 1834.25, balance: 1250.75, spending: 48_320.5 }],
  },
  {
    email: 'ben@example.com',
    about: 'a regular, a premium, an expired and a blocked card, linked to a Google account',
    holder: ben,
    passwordExpires: 60,
    agreed: true,
    interests: '9;14;7;',
    preference: 2,
    questions: ['2', '3', '8'],
    google: 'ben@example.com',
    cards: [
      { number: '5888010020262015', type: '1', since: -2900, expires: 210, earned: 920, balance: 612.4, spending: 21_744 },
      { number: '5888000120262021', type: '2', since: -1100, expires: 65, earned: 9415.5, balance: 5380.25, spending: 186_905.75 },
      { number: '5888010020262039', type: '1', since: -4200, expires: -45, earned: 310.5, balance: 84, spending: 6210 },
      { number: '5888010020262047', type: '1', since: -800, expires: 660, earned: 127, balance: 127, spending: 2540, blocked: true },
    ],
  },
  {
    email: 'carla@example.com',
    about: 'first sign-in: every step asks',
    holder: carla,
    passwordExpires: 90,
    agreed: false,
    interests: '',
    preference: 0,
    questions: [],
    cards: [{ number: '5888010020263012', type: '1', since: -6, expires: 1090, earned: 25, balance: 25, spending: 500 }],
  },
  {
    email: 'dan@example.com',
    about: 'password expired',
    holder: dan,
    passwordExpires: -3,
    agreed: true,
    interests: '2;',
    preference: 2,
    questions: ['1', '2', '5'],
    google: 'dan@example.com',
    cards: [{ number: '5888010020264010', type: '1', since: -3300, expires: 25, earned: 2204.75, balance: 1990, spending: 61_380 }],
  },
  {
    email: 'eva@example.com',
    about: 'blocked account',
    holder: eva,
    passwordExpires: 80,
    agreed: true,
    blocked: true,
    interests: '14;',
    preference: 1,
    questions: ['3', '6', '7'],
    facebook: 'eva@example.com',
    cards: [{ number: '5888010020265017', type: '1', since: -1900, expires: 300, earned: 640.5, balance: 512.25, spending: 14_900 }],
  },
]

/** Cards that belong to no account yet: to add to one, or to register with. */
export const freeCards: readonly [regular: FreeCard, premium: FreeCard, toRegister: FreeCard] = [
  { number: '5888010020266015', type: '1', since: -30, expires: 1065, earned: 180, balance: 180, spending: 3600, holder: ana },
  { number: '5888000120266021', type: '2', since: -200, expires: 530, earned: 4120.5, balance: 3300, spending: 164_050, holder: ben },
  { number: '5888010020266031', type: '1', since: -1025, expires: 70, earned: 60, balance: 60, spending: 1200, holder: fe },
]
