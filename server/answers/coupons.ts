/*
 * Shows a coupon to the members who may see it and lets them claim it once. Both answers go
 * through visibleCoupon, so a coupon that cannot be seen cannot be claimed either.
 */
import type { Coupon } from '@server/catalogue/coupons'
import { mainImage } from '@server/catalogue/pictureCache'
import { answer, type CallContext } from '@server/dispatch'
import { cardsOf } from '@server/members/cards'
import { memberOf, signedIn } from '@server/members/rights'
import { CouponRec } from '@/model/content'
import { CheckQrCodeCouponRec, CLAIM_ACCEPTED, ClaimCoupon, type ClaimCouponRequestRec, GetCoupon } from '@/model/operations/coupons'

/** Premium and targeted coupons exist only for the holders of such a card. */
function visibleCoupon(context: CallContext, id: number): Coupon | undefined {
  const coupon = context.world.catalogue.coupons.get(id)
  // Premium takes precedence over the coupon's own card type and stands for type 2.
  const cardType = coupon?.offer.premium ? '2' : coupon?.cardType
  const cards = cardsOf(context.world, memberOf(context))
  // A coupon without a card type is visible to everyone, also without any card. An unknown id ends
  // here as undefined too.
  return !cardType || cards.some(({ type }) => type === cardType) ? coupon : undefined
}

const isClaimed = ({ world, session }: CallContext, id: number) =>
  world.catalogue.claimsOf(session.userId).some(([, { item }]) => item === id)

function claim(context: CallContext, { CouponId, AmountSpent, UserId }: ClaimCouponRequestRec): [code: string, message: string] {
  // When nobody is signed in, the id is undefined and matches no number, so this check also covers
  // signed-out callers and must come before signedIn.
  if (UserId !== memberOf(context)?.id) return ['102', 'Only the signed-in member can claim a coupon.']
  const member = signedIn(context)
  const coupon = visibleCoupon(context, CouponId)
  // A coupon that is hidden from the member gets the same reply as one that does not exist.
  if (!coupon?.row.COUPON_MAINTYPE.endsWith('SHOWAPP')) return ['103', 'There is no such coupon to claim.']
  if (isClaimed(context, CouponId)) return ['104', 'This coupon is already claimed.']
  // This call records the claim, so it comes last, after all the checks that refuse without a
  // trace.
  if (!context.world.catalogue.claim(CouponId, member.id, AmountSpent))
    return ['105', 'The amount is too small, or the coupon is not current.']
  return [CLAIM_ACCEPTED, 'The coupon is claimed.']
}

export const answers = [
  answer(ClaimCoupon, ({ Request }, context) => {
    const [ResponseCode, ResponseMessage] = claim(context, Request)
    return { Response: CheckQrCodeCouponRec({ ResponseCode, ResponseMessage, Valid: ResponseCode === CLAIM_ACCEPTED }) }
  }),
  answer(GetCoupon, ({ CouponId }, context) => {
    const coupon = visibleCoupon(context, CouponId)
    if (!coupon) return {}
    const { row, offer } = coupon
    return {
      Coupon: CouponRec({
        ...row,
        CATEGORY: String(row.CATEGORY_ID),
        IMAGE_BINARY: mainImage(offer),
        CLAIMED: isClaimed(context, CouponId),
      }),
    }
  }),
]
