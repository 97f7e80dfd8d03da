import { EventTrack } from '@/core/analytics'
import { readFigure } from '@/core/figures'
import { problemOf } from '@/core/lostAnswer'
import { OpenChange } from '@/core/openChanges'
import { Func_GetServerDateTime, trueNow } from '@/core/time'
import { isOnline } from '@/device/network'
import { boolean, longInteger, NULL_DATE_TIME, record } from '@/model/fields'
import { Func_GetClaimedCoupons } from '@/model/operations/catalogue'
import { CLAIM_ACCEPTED, ClaimCoupon, GetCoupon } from '@/model/operations/coupons'
import { BooleanRecord } from '@/model/state'
import { isOver } from '@/runtime/clock'
import { handled, OFFLINE } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { sendChange } from '@/runtime/sendChange'
import { callServer } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { LocalCoupons } from '@/store/tables'

const ALREADY_CLAIMED = 'You have already claimed this coupon.'
const ENDED = 'This coupon has ended.'
const TOO_LITTLE = 'Sorry, the transaction amount is less than the required amount. Please try again.'
const UNCONFIRMED = 'So we could not confirm your claim. Please submit it again. It counts only once.'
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
  /** When the confirmation was first on the screen. The cashier sees it, so that nobody can show an old one. */
  shownAt = ''
  PullupPrompt = BooleanRecord()
  /** Resolves when the server has told its time, or cannot be reached. */
  private serverTime: Promise<unknown> | undefined

  /** The cashier must see which coupon it is, also while the server's answer has not come. */
  get coupon() {
    const { Coupon } = this.GetCoupon.value
    return Coupon.COUPON_ID === 0 ? this.storedCoupon.value : Coupon
  }

  get ClaimSuccess(): boolean {
    return this.shownAt !== ''
  }

  get isAlreadyClaimed(): boolean {
    return this.GetCoupon.value.Coupon.CLAIMED && !this.ClaimSuccess
  }

  override OnInitialize() {
    if (this.CouponId === 0) return this.open('Coupons')
    // The phone's clock may have been changed while the app was closed. This fails only after a sign-out.
    this.serverTime = Func_GetServerDateTime(settings.tillTimeout).catch(() => {})
    return this.continueClaim()
  }

  /** An earlier visit may have ended before the cashier has seen the confirmation. */
  private async continueClaim(): Promise<void> {
    const open = await openClaims.get(this.CouponId)
    if (open && (open.isAccepted || this.GetCoupon.value.Coupon.CLAIMED)) await this.showConfirmation()
  }

  private async isClaimed(): Promise<boolean> {
    const { ClaimedCoupons } = await callServer(Func_GetClaimedCoupons, {}, { timeout: settings.tillTimeout })
    return ClaimedCoupons.some(({ COUPON_ID, USER_ID }) => COUPON_ID === String(this.CouponId) && USER_ID === userId())
  }

  OnClickSubmit() {
    return this.busy(async () => {
      EventTrack('Coupons', 'Redeem Coupon')
      if (!isOnline()) return this.popup.error(OFFLINE)
      if (userId() === 0) {
        this.PullupPrompt = { Display: true }
        return
      }
      const earlier = await openClaims.get(this.CouponId)
      if (!earlier) {
        const { fetched, value } = this.GetCoupon
        if (fetched ? value.Coupon.CLAIMED : await this.isClaimed()) return this.popup.error(ALREADY_CLAIMED)
        if (this.coupon && isOver(this.coupon.DATE_END, trueNow())) return this.popup.error(ENDED)
        await openClaims.keep({ isAccepted: false }, this.CouponId)
      }
      const Request = { CouponId: this.CouponId, AmountSpent: readFigure(this.TransactionAmount), UserId: userId() }
      const sent = await sendChange(() => this.call(ClaimCoupon, { Request }, { timeout: settings.tillTimeout }), {
        refusal: ({ Response }) => (Response.ResponseCode === CLAIM_ACCEPTED ? undefined : TOO_LITTLE),
        isMade: () => this.isClaimed(),
      })
      // The server may still work on an earlier try.
      if (sent.outcome === 'refused' && !earlier) await openClaims.end(this.CouponId)
      if (sent.outcome !== 'made') return this.reportOutcome('error', problemOf(sent, UNCONFIRMED))
      // A later visit may have shown the confirmation already.
      if (this.hasLeft() && (await openClaims.get(this.CouponId))?.shownAt !== NULL_DATE_TIME) return
      // The server has accepted the claim, also if the phone has no room to note that.
      await handled('CouponRedeem.NoteAccepted', () => openClaims.keep({ isAccepted: true }, this.CouponId))
      if (this.hasLeft()) this.reportOutcome('success', CLAIMED_AFTER_LEAVING)
      else await this.showConfirmation()
    })
  }

  private async showConfirmation() {
    const claim = await openClaims.get(this.CouponId)
    // Only the first time is noted, so a later visit does not wait.
    if (claim?.shownAt === NULL_DATE_TIME) await this.busy(() => this.serverTime)
    if (this.hasLeft()) return
    // It is noted before it is drawn. Otherwise who closes the app at once could show it as a new one again. On a full phone
    // it cannot be noted, so it keeps the time of the claim.
    const shownAt = await handled('CouponRedeem.NoteShown', () => openClaims.markShown(this.CouponId))
    this.shownAt = shownAt ?? claim?.keptAt ?? trueNow()
  }

  ClosePullupPrompt() {
    this.PullupPrompt = { Display: false }
  }

  OnClickBack() {
    return this.open('Coupons', {}, { insteadOf: 'Coupons' })
  }
}
