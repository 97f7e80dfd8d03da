import { memberVersion } from '@/runtime/member'
import type { Details } from './details'

/** Keeps the member's unsaved entries in memory while they confirm them or choose an e-mail address on another screen. */

interface Draft {
  /** The card whose data was shown. */
  readonly card: string
  /** The cards that the change applies to, joined by ";". */
  readonly chosenCards: string
  readonly edits: Partial<Details>
}

let kept: { readonly member: number; readonly draft: Draft } | undefined

export function keepDraft(draft: Draft): void {
  kept = { member: memberVersion(), draft }
}

export const keptDraft = () => (kept?.member === memberVersion() ? kept.draft : undefined)
