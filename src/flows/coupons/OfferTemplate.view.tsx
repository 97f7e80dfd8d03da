/*
 * Shows one offer in the shared detail card and passes its bookmark and close events straight
 * through.
 */
import { view } from '@/runtime/view'
import { DetailCard, Details } from './DetailCard'
import { OfferTemplate } from './OfferTemplate'

export default view(OfferTemplate, card => (
  <DetailCard coupon={card.Offer} onBookmark={card.BookmarkCouponEvent} onClose={card.CloseEvent}>
    <Details isOffer coupon={card.Offer} />
  </DetailCard>
))
