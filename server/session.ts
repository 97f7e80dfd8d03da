import { randomUUID } from 'node:crypto'
import type { Account, Link, NewHolder } from './members/records'

/** An accepted one-time code or security answer. It allows one operation, for a few minutes. */
export interface Proof {
  /** The mobile number that got the code, or the account whose question was answered. */
  readonly by: string | Account
  /** The request types that it may confirm. */
  readonly purposes: readonly string[]
  /** The cards that it is limited to. A question that names no card has no such limit. */
  readonly cards?: readonly string[]
  readonly until: string
  /** The one-time code. Until the proof is used, a repeated check of the same code is accepted. */
  readonly code?: string
}

/** What a session has started or proven. Rights come from here, never from an address or card number in a request. */
interface SessionState {
  /** The account whose password a guest has entered. Its sign-in is not complete yet. */
  signIn?: Account
  /** That account lacked its security questions when the password was entered. */
  needsQuestions?: boolean
  /** The account that a linked social account belongs to. */
  socialSignIn?: Account
  /** The account that a guest wants to recover. This alone proves nothing. */
  recovery?: Account
  /** Failed attempts in this session, by account id. */
  failures?: Record<number, { wrongAnswers: number; codes: number }>
  /** What the last security question was drawn for. */
  question?: { readonly purpose: string } & Pick<Proof, 'cards'>
  proof?: Proof
  /** A card without an account, whose holder has proven that it is theirs. */
  card?: { readonly number: string; readonly until: string; holder?: NewHolder }
  /** The password link that this session has opened. */
  passwordLink?: Link
  /** Hash of the new password that `ValidatePassword` has accepted. */
  newPassword?: string
  /** The last code or mailed link, and the request that has created it. */
  created?: { readonly request: string; readonly until: string; readonly value: unknown }
}

/** One app's session. Guests have one too. */
export interface Session {
  readonly id: string
  /** The signed-in member, 0 for a guest. */
  readonly userId: number
  state: SessionState
  userAgent: string
  /** The member now uses another phone, so this one has a guest's rights until it signs out. */
  isReplaced?: boolean
}

export const newSession = (userId = 0, userAgent = ''): Session => ({ id: randomUUID(), userId, state: {}, userAgent })
