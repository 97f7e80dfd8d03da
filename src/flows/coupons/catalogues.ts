/*
 * Holds as plain data what separates the coupon screen from the offer screen, so that `ListScreen`
 * can build both from the same class. The screen takes the tabs by position and makes a `ListTab`
 * from each. Whenever rows are read, the tab merges its fixed `list` with the member's tier and
 * the filters applied at that moment.
 */
import { type CouponList, Func_HandleCouponBookmarked, Func_HandleOfferBookmarked } from '@/cache/coupons/lists'
import type { TutorialStep } from '@/ui/shell/popups/Tutorial.view'
import type { Filters } from './ListTab'

export interface TabDescription {
  readonly title: string
  /** The name under which a failed load is traced. */
  readonly action: string
  /** The screen name for analytics. The saved tab has none. */
  readonly page?: string
  /**
   * Only the fixed part of a query. `ListTab` adds tier, search text, category and brand at each
   * read. `saved` also changes the brand drop-down, which is then built from the bookmarked rows
   * with `premium: true`, whatever the member's tier.
   */
  readonly list: Pick<CouponList, 'families' | 'saved'>
  /** Shown each time the list grows. */
  readonly growthMessage?: string
}

/** Everything in which the coupon screen and the offer screen differ. */
export interface Catalogue {
  /**
   * Also the prefix of traced failures: with the tab's `action` it gives, for example,
   * `Coupons.GetLocalSavedCoupons`.
   */
  readonly name: 'Coupons' | 'Offers'
  readonly TemplateType: 'Coupon' | 'Offer'
  readonly columns: 1 | 2
  readonly emptyText: string
  /**
   * The order matters: `ListScreen` takes the tabs as 0, 1 and 2, and `OnTabChange` uses the same
   * positions. Opening by id searches only the first two.
   */
  readonly tabs: readonly [inside: TabDescription, outside: TabDescription, saved: TabDescription]
  /**
   * Takes the rows on show and resolves to the rows with current marks. `updateSavedMarks` calls
   * it again if the rows were replaced while it ran.
   */
  readonly markSaved: typeof Func_HandleCouponBookmarked
  readonly analytics: {
    readonly page: string
    readonly category: string
    /**
     * A field added to `Filters` will not compile until both catalogues name its event here.
     */
    readonly filters: Readonly<Record<Exclude<keyof Filters, 'Search'>, string>>
  }
  /** `key` is the tutorial's row in `LocalAppTutorial`. */
  readonly tutorial: { readonly key: string; readonly steps: readonly TutorialStep[] }
}

/**
 * The saved tab joins the families of the other two, so a saved coupon is listed there and on its
 * own tab.
 */
export const COUPONS: Catalogue = {
  name: 'Coupons',
  TemplateType: 'Coupon',
  columns: 1,
  emptyText: 'No coupons to show',
  tabs: [
    {
      title: 'ORLA RETAIL STORES',
      action: 'GetLocalInsideCoupons',
      page: 'Coupons Orla Retail Stores Page',
      list: { families: ['IsOrlaRetailStore'] },
    },
    { title: 'SHOW APP GET REWARDS', action: 'GetLocalOutsideCoupons', page: 'Coupons QDRM Page', list: { families: ['IsShowApp'] } },
    {
      title: 'SAVED',
      action: 'GetLocalSavedCoupons',
      list: { families: ['IsOrlaRetailStore', 'IsShowApp'], saved: true },
      growthMessage: 'Saved',
    },
  ],
  markSaved: Func_HandleCouponBookmarked,
  analytics: {
    page: 'Coupons Orla Retails,QDRM and Saved',
    category: 'Coupons',
    filters: {
      Category: 'Filter Coupon Per Category',
      Brand: 'Filter Coupon Per Retail Partner',
      Branch: 'Filter Coupon Per Branch / Near Me',
    },
  },
  tutorial: {
    key: 'COUPONS',
    steps: [
      { title: 'Find your coupon', text: 'Search, or filter by category, by brand, or by what is near you.' },
      {
        title: 'Redeem at the cashier',
        text: 'Open a coupon and tap Redeem. Orla stores scan its barcode; partner shops ask for the amount spent.',
      },
      { title: 'Keep it for later', text: 'Tap the bookmark, and the coupon waits on the SAVED tab.' },
    ],
  },
}

/**
 * No tab here has a `growthMessage`, so these lists grow without feedback.
 */
export const OFFERS: Catalogue = {
  name: 'Offers',
  TemplateType: 'Offer',
  columns: 2,
  emptyText: 'No offers to show',
  tabs: [
    {
      title: 'INSIDE ORLA MALLS',
      action: 'GetLocalInsideOffers',
      page: 'Offers Inside Orla Malls Page',
      list: { families: ['IsInsideOffer'] },
    },
    {
      title: 'OUTSIDE ORLA MALLS',
      action: 'GetLocalOutsideOffers',
      page: 'Offers Outside Orla Malls Page',
      list: { families: ['IsOutsideOffer'] },
    },
    { title: 'SAVED', action: 'GetLocalSavedOffers', list: { families: ['IsInsideOffer', 'IsOutsideOffer'], saved: true } },
  ],
  markSaved: Func_HandleOfferBookmarked,
  analytics: {
    page: 'Offer Orla Malls, Outside Malls and Saved',
    category: 'Offer',
    filters: { Category: 'Filter Offer Per Category', Brand: 'Filter Offer Per Retail Partner', Branch: 'Filter Offer Per Branch Near Me' },
  },
  tutorial: {
    key: 'OFFERS',
    steps: [
      { title: 'Offers for members', text: 'Open an offer to see how it works, and swipe to the next one.' },
      { title: 'Keep it for later', text: 'Tap the bookmark, and the offer waits on the SAVED tab.' },
    ],
  },
}
