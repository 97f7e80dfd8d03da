import { EventTrack } from '@/core/analytics'
import { readFigure } from '@/core/figures'
import { isOnline } from '@/device/network'
import { longInteger } from '@/model/fields'
import { Func_GetClaimedCoupons } from '@/model/operations/catalogue'
import { CLAIM_ACCEPTED, ClaimCoupon, GetCoupon } from '@/model/operations/coupons'
import { OFFLINE, sendChange } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { LocalCoupons } from '@/store/tables'

const TOO_LITTLE = 'Sorry, the transaction amount is less than the required amount. Please try again.'
const UNCONFIRMED = 'We could not confirm your claim. Please check your internet connection and submit it again. It counts only once.'

/** Claims a show-app coupon at the cashier. The server alone judges the claim. */
export class CouponRedeem extends Screen(
  'CouponsOffers',
  'CouponRedeem',
  { CouponId: longInteger() },
  { guests: true, linkInputs: ['CouponId'] },
) {
  GetCoupon = this.data(GetCoupon)
  storedCoupon = this.load(() => LocalCoupons.Get(this.CouponId))
  TransactionAmount = ''
  ClaimSuccess = false
  /** The amounts of claims that got no answer. The server may have accepted one of them. */
  unanswered: readonly number[] = []
  /** Whether the coupon was claimed before those claims were sent. A later answer may already include one of them. */
  wasClaimedBefore = false

  /** The cashier must see which coupon it is, also while the server's answer has not come. */
  get coupon() {
    const { Coupon } = this.GetCoupon.value
    return Coupon.COUPON_ID === 0 ? this.storedCoupon.value : Coupon
  }

  get isAlreadyClaimed(): boolean {
    return this.GetCoupon.value.Coupon.CLAIMED && !this.ClaimSuccess
  }

  override OnInitialize() {
    if (this.CouponId === 0) return this.open('Coupons')
  }

  OnClickSubmit() {
    return this.busy(async () => {
      EventTrack('Coupons', 'Redeem Coupon')
      if (!isOnline()) return this.popup.error(OFFLINE)
      if (this.unanswered.length === 0) this.wasClaimedBefore = this.GetCoupon.value.Coupon.CLAIMED
      const AmountSpent = readFigure(this.TransactionAmount)
      const isClaimed = await sendChange(() => this.claim(AmountSpent))
      if (isClaimed === undefined) {
        this.unanswered = [...this.unanswered, AmountSpent]
        return this.reportOutcome('error', UNCONFIRMED)
      }
      this.ClaimSuccess = isClaimed
      if (!this.ClaimSuccess) this.reportOutcome('error', TOO_LITTLE)
      else if (this.hasLeft()) this.reportOutcome('success', 'Congratulations! Your coupon is claimed.')
    })
  }

  private async claim(AmountSpent: number): Promise<boolean> {
    const { Response } = await this.call(ClaimCoupon, { Request: { CouponId: this.CouponId, AmountSpent, UserId: userId() } })
    return Response.ResponseCode === CLAIM_ACCEPTED || this.wasAcceptedUnanswered()
  }

  /** The server refuses a second claim. That is no failure if the first one was ours and only its answer was lost. */
  async wasAcceptedUnanswered(): Promise<boolean> {
    if (this.unanswered.length === 0 || this.wasClaimedBefore) return false
    const { ClaimedCoupons } = await this.call(Func_GetClaimedCoupons, {})
    return ClaimedCoupons.some(({ COUPON_ID, TX_AMOUNT }) => COUPON_ID === String(this.CouponId) && this.unanswered.includes(TX_AMOUNT))
  }

  OnClickBack() {
    return this.open('Coupons', {}, { insteadOf: 'Coupons' })
  }
}
