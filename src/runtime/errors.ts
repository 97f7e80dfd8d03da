import { StorageFull } from '@/store/database'

/** No connection to the server, or no answer in time. */
export class CommunicationError extends Error {
  override name = 'CommunicationError'
}

/** The server refused or failed. The message is the server's own. */
export class ServerError extends Error {
  override name = 'ServerError'
  constructor(
    message: string,
    readonly kind = 'ServerError',
    /** It did not refuse, but failed. */
    readonly hasFailed = false,
  ) {
    super(message)
  }
}

/** Thrown by the app's own actions. The message is written for the member. */
export class UserException extends Error {
  override name = 'UserException'
}

/** Passes through every handler and ends the action. */
export class SystemError extends Error {}

/** A guest opened something that is for members only. */
export class NotRegistered extends SystemError {
  override name = 'RiROZAd2.NotRiROZAd2'
  constructor() {
    super('RiROZAd2 role required')
  }
}

/** The action was started for a member who is no longer signed in. */
export class MemberChanged extends SystemError {
  override name = 'MemberChanged'
  constructor() {
    super('Another member has signed in, or this one has signed out.')
  }
}

/** A sign-in call was cancelled because its screen was left. */
export class Cancelled extends SystemError {
  override name = 'Cancelled'
}

export const OFFLINE = 'Please check your internet connection.'

/** For a refusal that the server does not explain. */
export const NO_REASON = 'This could not be done. Please try again later.'

/** The text that a member reads for an error. */
export function errorMessage(error: unknown): string {
  if (error instanceof CommunicationError) return OFFLINE
  if (error instanceof ServerError || error instanceof UserException) return error.message
  if (error instanceof StorageFull) return 'The storage of this phone is full. Please delete something, and try again.'
  return 'Something went wrong. Please try again.'
}

/** The server has said neither yes nor no: its answer did not arrive, or it failed. It may have done what was asked. */
export const isUnanswered = (error: unknown) => error instanceof CommunicationError || (error instanceof ServerError && error.hasFailed)

interface TraceEntry {
  readonly name: string
  readonly message: string
  readonly exception: string
}

/** The last errors, newest last. It holds messages only, never inputs or answers. */
export const traces: TraceEntry[] = []

export function trace(name: string, error: unknown): void {
  const { message, name: exception } = error instanceof Error ? error : new Error(String(error))
  traces.push({ name, message, exception })
  if (traces.length > 200) traces.shift()
}

/**
 * Runs an action with an error handler. An error is traced under `name` and logged, and the caller goes on, with
 * the result of `onError` if there is one. A `SystemError` is thrown again.
 */
export function handled<T>(name: string, action: () => Promise<T>): Promise<T | undefined>
export function handled<T>(name: string, action: () => Promise<T>, onError: (error: Error) => T | Promise<T>): Promise<T>
export async function handled<T>(name: string, action: () => Promise<T>, onError?: (error: Error) => T | Promise<T>) {
  try {
    return await action()
  } catch (error) {
    trace(name, error)
    if (error instanceof SystemError || !(error instanceof Error)) throw error
    console.warn(`${name}: ${error.name}: ${error.message}`)
    return onError?.(error)
  }
}

/** Starts an action that nobody waits for. Any error is only traced. */
export function inBackground(name: string, action: () => Promise<unknown>): void {
  action().catch(error => trace(name, error))
}

const shownErrors = new WeakSet<Error>()

/** The screen shows this error already, so it needs no message. */
export function markAsShown(error: unknown): void {
  if (error instanceof Error) shownErrors.add(error)
}

export const isShown = (error: unknown) => error instanceof Error && shownErrors.has(error)
