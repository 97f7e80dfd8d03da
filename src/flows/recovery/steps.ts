import type { TextTextRecord } from '@/model/operations/recovery'
import type { OpenOptions } from '@/runtime/navigation'
import type { Part } from '@/runtime/part'
import type { Query } from '@/runtime/query'

/** Opens the sign-in, and removes the recovery's steps from the history. */
export const backToLogin = (from: Part, options?: OpenOptions) => from.open('Login', {}, { insteadOf: 'Login', ...options })

/** The question that the screen has fetched. If that has failed, it tries again: no answer does not mean no question. */
export async function fetchedQuestion(query: Query<{ readonly Response: TextTextRecord }>): Promise<TextTextRecord> {
  if (!query.hasValue) await query.refresh()
  return query.value.Response
}
