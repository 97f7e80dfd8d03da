import { Draft } from '@/runtime/draft'
import type { Details } from './details'

/** The profile's entries while the member confirms them, or chooses an e-mail address. */
export const draft = new Draft<{
  /** The card whose data was shown. */
  readonly card: string
  /** The cards that the change applies to, joined by ";". */
  readonly chosenCards: string
  readonly edits: Partial<Details>
}>()
