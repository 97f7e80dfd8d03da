import { EventTrack } from '@/core/analytics'
import { readFigure } from '@/core/figures'
import { OpenChange } from '@/core/openChanges'
import { isOnline } from '@/device/network'
import { boolean, longInteger, record } from '@/model/fields'
import { Func_GetClaimedCoupons } from '@/model/operations/catalogue'
import { CLAIM_ACCEPTED, ClaimCoupon, GetCoupon } from '@/model/operations/coupons'
import { OFFLINE } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'
import { callServer } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { LocalCoupons } from '@/store/tables'

const ALREADY_CLAIMED = 'You have already claimed this coupon.'
const TOO_LITTLE = 'Sorry, the transaction amount is less than the required amount. Please try again.'
const UNCONFIRMED = 'We could not confirm your claim. Please check your internet connection and submit it again. It counts only once.'
const CLAIMED_AFTER_LEAVING = 'Your coupon is claimed. Open it and tap Redeem to show the confirmation to the cashier.'

/** A claim that the cashier has not seen. The coupon was not claimed before, so if the server has a claim, it is this one. */
const openClaims = new OpenChange('coupon', record({ isAccepted: boolean() }))

/** Claims a show-app coupon at the cashier. The server alone judges the claim. */
export class CouponRedeem extends Screen(
  'CouponsOffers',
  'CouponRedeem',
  { CouponId: longInteger() },
  { guests: true, linkInputs: ['CouponId'] },
) {
  GetCoupon = this.data(GetCoupon, { after: (): Promise<void> => this.continueClaim() })
  storedCoupon = this.load(() => LocalCoupons.Get(this.CouponId))
  TransactionAmount = ''
  ClaimSuccess = false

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
    return this.continueClaim()
  }

  /** An earlier visit may have ended before the confirmation was shown. */
  private async continueClaim(): Promise<void> {
    const open = await openClaims.get(this.CouponId)
    if (open && (open.isAccepted || this.GetCoupon.value.Coupon.CLAIMED)) await this.showConfirmation()
  }

  private async isClaimed(): Promise<boolean> {
    const { ClaimedCoupons } = await callServer(Func_GetClaimedCoupons, {}, { timeout: settings.tillTimeout })
    return ClaimedCoupons.some(({ COUPON_ID }) => COUPON_ID === String(this.CouponId))
  }

  OnClickSubmit() {
    return this.busy(async () => {
      EventTrack('Coupons', 'Redeem Coupon')
      if (!isOnline()) return this.popup.error(OFFLINE)
      if (!(await openClaims.get(this.CouponId))) {
        const { fetched, value } = this.GetCoupon
        if (fetched ? value.Coupon.CLAIMED : await this.isClaimed()) return this.popup.error(ALREADY_CLAIMED)
        await openClaims.keep({ isAccepted: false }, this.CouponId)
      }
      const Request = { CouponId: this.CouponId, AmountSpent: readFigure(this.TransactionAmount), UserId: userId() }
      const sent = await sendChange(() => this.call(ClaimCoupon, { Request }), {
        refusal: ({ Response }) => (Response.ResponseCode === CLAIM_ACCEPTED ? undefined : TOO_LITTLE),
        isMade: () => this.isClaimed(),
      })
      if (sent.outcome === 'unknown') return this.reportOutcome('error', UNCONFIRMED)
      if (sent.outcome === 'refused') {
        await openClaims.end(this.CouponId)
        return this.reportOutcome('error', TOO_LITTLE)
      }
      if (!this.hasLeft()) return this.showConfirmation()
      // A later visit has shown the confirmation already.
      if (!(await openClaims.get(this.CouponId))) return
      await openClaims.keep({ isAccepted: true }, this.CouponId)
      this.reportOutcome('success', CLAIMED_AFTER_LEAVING)
    })
  }

  private async showConfirmation() {
    if (this.hasLeft()) return
    this.ClaimSuccess = true
    // It must not be shown a second time.
    await openClaims.end(this.CouponId)
  }

  OnClickBack() {
    return this.open('Coupons', {}, { insteadOf: 'Coupons' })
  }
}
