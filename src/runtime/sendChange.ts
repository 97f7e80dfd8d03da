import { DONE, PROOF_MISSING } from '@/model/memberService'
import { CommunicationError, handled, isUnanswered, NO_REASON, ServerError, trace } from './errors'

/**
 * What has become of a change.
 * `made`: `answer` is missing if only the server's data shows it.
 * `refused`: the server has said no, for this `reason`.
 * `unknown`: it may have been made, so it must not be reported as failed. `reason` is what went wrong.
 */
export type Sent<T> = { readonly outcome: 'made'; readonly answer?: T } | NotMade
export type NotMade = { readonly outcome: 'refused'; readonly reason: string } | { readonly outcome: 'unknown'; readonly reason: string }

interface Checks<T> {
  /** The server's reason, if the answer is a refusal. Without it, the answer is read as a reply of the member service. */
  refusal?(answer: T): string | undefined
  /** Looks up whether the server holds the change now. `undefined` means that this cannot be told. */
  isMade?(): Promise<boolean | undefined>
}

/** The server's reason, if the reply refuses. Most operations may leave out the code when they have done what was asked. */
export function replyRefusal(answer: unknown, accepted: readonly string[] = [DONE, '']): string | undefined {
  const { Response } = answer as { Response?: { MessageCode?: string; MessageText?: string } }
  return Response?.MessageCode === undefined || accepted.includes(Response.MessageCode) ? undefined : Response.MessageText || NO_REASON
}

/**
 * Sends a change, and finds out whether it was made. A refusal alone does not tell: when a connection closes before the
 * answer, the phone's HTTP client sends the request again by itself, and the server refuses the second one. So pass
 * `isMade` wherever a repeat of an accepted change would be refused.
 */
export async function sendChange<T>(send: () => Promise<T>, { refusal = replyRefusal, isMade }: Checks<T> = {}): Promise<Sent<T>> {
  let reason: string | undefined
  let isRefused = true
  try {
    const answer = await send()
    reason = refusal(answer)
    if (reason === undefined) return { outcome: 'made', answer }
  } catch (error) {
    if (!(error instanceof ServerError || error instanceof CommunicationError)) throw error
    trace('SendChange', error)
    reason = error.message
    // Another request has used the proof up, and the server may still work on it.
    isRefused = !isUnanswered(error) && !(error instanceof ServerError && PROOF_MISSING.includes(error.kind))
  }
  const found = await handled('CheckChange', async () => isMade?.())
  if (found) return { outcome: 'made' }
  // A change that is not there yet may still come, unless the server has refused it.
  return { outcome: isRefused && (found === false || !isMade) ? 'refused' : 'unknown', reason }
}
