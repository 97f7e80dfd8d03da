/*
 * Holds the perk categories in one constant table and finds them by id. With "as const" the ids
 * and search fields keep their literal types.
 */
import { gameController, leaf, phonePortrait, restaurant } from '@/ui/kit/icons'

/** In the order of their tabs. `search` is the category's field in `SearchModel`; `name` is for analytics. */
export const CATEGORIES = [
  { id: '1', caption: 'EATS', title: 'FOOD & DINING', name: 'Eats', search: 'EatsCategory', icon: restaurant, colour: 'var(--perks-red)' },
  {
    id: '2',
    caption: 'WELLNESS',
    title: 'BEAUTY & WELLNESS',
    name: 'Wellness',
    search: 'WellnessCategory',
    icon: leaf,
    colour: 'var(--perks-violet)',
  },
  {
    id: '3',
    caption: 'FUN',
    title: 'FUN & LEISURE',
    name: 'Fun',
    search: 'FunCategory',
    icon: gameController,
    colour: 'var(--perks-orange)',
  },
  {
    id: '4',
    caption: 'GADGETS',
    title: 'GADGETS & ELECTRONICS',
    name: 'Gadgets',
    search: 'GadgetCategory',
    icon: phonePortrait,
    colour: 'var(--perks-blue)',
  },
] as const

/**
 * The ids are texts, so a number such as 3 becomes '3' before it is compared. An id outside the
 * table gives undefined, which the caller has to handle.
 */
export const categoryOf = (CategoryId: string | number) => CATEGORIES.find(({ id }) => id === String(CategoryId))
