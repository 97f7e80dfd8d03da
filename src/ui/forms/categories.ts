import type { PromoCategoryRec } from '@/model/content'
import type { TextLongIntegerBooleanRecord } from '@/model/state'

/** A member's promo categories are stored as one text: each id followed by ";", as in "3;7;". */

type Categories = readonly TextLongIntegerBooleanRecord[]

/** The rows for `CategoryTicks`, with the stored categories ticked. */
export function tickCategories(offered: readonly PromoCategoryRec[], stored = ''): Categories {
  const ids = stored.split(';')
  return offered.map(category => ({ ...category, IS_SELECTED: ids.includes(String(category.CATEGORY_ID)) }))
}

/** The text to store; empty if nothing is ticked. */
export const tickedIds = (categories: Categories) =>
  categories.map(({ CATEGORY_ID, IS_SELECTED }) => (IS_SELECTED ? `${CATEGORY_ID};` : '')).join('')
