import { ListedCouponRec } from '@/cache/coupons/lists'
import { boolean, longInteger } from '@/model/fields'
import { Block } from '@/runtime/part'

/** The card of one offer. */
export class OfferTemplate extends Block(
  'Common',
  'OfferTemplate',
  { Offer: ListedCouponRec },
  { BookmarkCouponEvent: [longInteger(), boolean()], CloseEvent: [] },
) {}
