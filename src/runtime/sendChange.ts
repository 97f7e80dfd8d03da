import { DONE, PROOF_MISSING } from '@/model/memberService'
import { handled, isAnswerLost, ServerError, trace } from './errors'

/**
 * What has become of a change. `answer` is missing if only the server's data shows that it was made.
 * `unknown`: it may have been made, so it must not be reported as failed.
 */
export type Sent<T> =
  | { readonly outcome: 'made'; readonly answer?: T }
  | { readonly outcome: 'refused'; readonly reason: string; readonly error?: ServerError; readonly answer?: undefined }
  | { readonly outcome: 'unknown'; readonly answer?: undefined }

interface Checks<T> {
  /** The server's reason, if the answer is a refusal. Without it, the answer is read as a reply of the member service. */
  refusal?(answer: T): string | undefined
  /** Looks up whether the server holds the change now. `undefined` means that this cannot be told. */
  isMade?(): Promise<boolean | undefined>
}

const REFUSED = 'This could not be done. Please try again later.'

export function replyRefusal(answer: unknown): string | undefined {
  const { Response } = answer as { Response?: { MessageCode?: string; MessageText?: string } }
  return Response?.MessageCode === undefined || Response.MessageCode === DONE ? undefined : Response.MessageText || REFUSED
}

/**
 * Sends a change, and finds out whether it was made. A refusal alone does not tell: when a connection closes before the
 * answer, the phone's HTTP client sends the request again by itself, and the server refuses the second one. So pass
 * `isMade` wherever a repeat of an accepted change would be refused.
 */
export async function sendChange<T>(send: () => Promise<T>, { refusal = replyRefusal, isMade }: Checks<T> = {}): Promise<Sent<T>> {
  let refused: Sent<T> | undefined
  let isCertain = isMade === undefined
  try {
    const answer = await send()
    const reason = refusal(answer)
    if (reason === undefined) return { outcome: 'made', answer }
    refused = { outcome: 'refused', reason }
  } catch (error) {
    if (isAnswerLost(error)) trace('AnswerLost', error)
    else if (error instanceof ServerError) {
      refused = { outcome: 'refused', reason: error.message, error }
      if (PROOF_MISSING.includes(error.kind)) isCertain = false
    } else throw error
  }
  const made = await handled('CheckChange', async () => isMade?.())
  if (made) return { outcome: 'made' }
  return refused && (isCertain || made === false) ? refused : { outcome: 'unknown' }
}
