import { EventTrack } from '@/core/analytics'
import { readFigure } from '@/core/figures'
import { isOnline } from '@/device/network'
import { longInteger } from '@/model/fields'
import { GetCoupon } from '@/model/operations/coupons'
import { OFFLINE, sendChange } from '@/runtime/errors'
import { Screen } from '@/runtime/part'
import { LocalCoupons } from '@/store/tables'
import { PendingClaim } from './PendingClaim'

const TOO_LITTLE = 'Sorry, the transaction amount is less than the required amount. Please try again.'
const UNCONFIRMED = 'We could not confirm your claim. Please check your internet connection and submit it again. It counts only once.'
const CLAIMED_AFTER_LEAVING = 'Your coupon is claimed. Open it and tap Redeem to show the confirmation to the cashier.'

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
  private readonly claim = PendingClaim.of(this.CouponId)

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
    if (this.claim.isAccepted) this.showConfirmation()
  }

  OnClickSubmit() {
    return this.busy(async () => {
      const { claim } = this
      EventTrack('Coupons', 'Redeem Coupon')
      if (claim.isAccepted) return this.showConfirmation()
      if (!isOnline()) return this.popup.error(OFFLINE)
      const { CLAIMED } = this.GetCoupon.value.Coupon
      const isClaimed = await sendChange(() => claim.send(this.call, readFigure(this.TransactionAmount), CLAIMED))
      // A try from another visit may have been accepted meanwhile.
      if (claim.isAccepted) return this.showConfirmation()
      if (!isClaimed) return this.reportOutcome('error', isClaimed === undefined ? UNCONFIRMED : TOO_LITTLE)
      claim.isAccepted = true
      if (this.hasLeft()) this.reportOutcome('success', CLAIMED_AFTER_LEAVING)
      else this.showConfirmation()
    })
  }

  private showConfirmation() {
    if (this.hasLeft()) return
    this.ClaimSuccess = true
    this.claim.end()
  }

  OnClickBack() {
    return this.open('Coupons', {}, { insteadOf: 'Coupons' })
  }
}
