import { memberVersion } from '@/runtime/member'
import type { Details } from './details'

/** Keeps the member's unsaved entries in memory while they confirm them or choose an e-mail address on another screen. */

let draft: { readonly member: number; readonly card: string; readonly edits: Partial<Details> } | undefined

export function keepDraft(card: string, edits: Partial<Details>): void {
  draft = { member: memberVersion(), card, edits }
}

export const draftFor = (card: string): Partial<Details> => (draft?.member === memberVersion() && draft.card === card ? draft.edits : {})
