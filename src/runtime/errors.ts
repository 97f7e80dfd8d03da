/** No connection to the server, or no answer in time. */
export class CommunicationError extends Error {
  override name = 'CommunicationError'
}

/** The server refused or failed; the message is its own. */
export class ServerError extends Error {
  override name = 'ServerError'
  constructor(
    message: string,
    readonly kind = 'ServerError',
  ) {
    super(message)
  }
}

/** Raised by an action of the app itself, with a sentence for the member. */
export class UserException extends Error {
  override name = 'UserException'
}

/** Passes through every handler: the action that raised it is over. */
export class SystemError extends Error {}

/** Somebody without a session opened what only members may. */
export class NotRegistered extends SystemError {
  override name = 'RiROZAd2.NotRiROZAd2'
  constructor() {
    super('RiROZAd2 role required')
  }
}

/** The answer belongs to a member who has left meanwhile: nothing more may be done with it. */
export class MemberChanged extends SystemError {
  override name = 'MemberChanged'
  constructor() {
    super('Another member has signed in, or this one has signed out.')
  }
}

export const OFFLINE = 'Please check your internet connection.'

/** What a member reads of an error. */
export function sentence(error: unknown): string {
  if (error instanceof CommunicationError) return OFFLINE
  if (error instanceof ServerError || error instanceof UserException) return error.message
  return 'Something went wrong. Please try again.'
}

export interface TraceEntry {
  readonly name: string
  readonly message: string
  readonly exception: string
}

/** The last errors, newest last. Messages only: inputs and answers never get here. */
export const traces: TraceEntry[] = []

export function trace(name: string, error: unknown): void {
  const { message, name: exception } = error instanceof Error ? error : new Error(String(error))
  traces.push({ name, message, exception })
  if (traces.length > 200) traces.shift()
}

/**
 * Runs an action that has an error handler: an error is traced under the action's name and logged, `then`
 * gives the action's result in its place, and the caller goes on. Errors that end every action pass through.
 */
export async function handled<T>(name: string, action: () => Promise<T>, then: (error: Error) => T | Promise<T>): Promise<T> {
  try {
    return await action()
  } catch (error) {
    trace(name, error)
    if (error instanceof SystemError || !(error instanceof Error)) throw error
    console.warn(`${name}: ${error.name}: ${error.message}`)
    return then(error)
  }
}
