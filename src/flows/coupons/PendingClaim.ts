import { Func_GetClaimedCoupons } from '@/model/operations/catalogue'
import { CLAIM_ACCEPTED, ClaimCoupon } from '@/model/operations/coupons'
import { memberVersion, userId } from '@/runtime/member'
import type { Call } from '@/runtime/server'

const pending = new Map<string, PendingClaim>()

/**
 * A member's tries to claim one coupon. A coupon is claimed only once, so they are kept after the screen is left, until
 * the confirmation for the cashier has been shown.
 */
export class PendingClaim {
  isAccepted = false
  /** The amounts of the tries that have no answer. The server may have accepted one of them. */
  private unanswered: readonly number[] = []
  /** Whether the coupon was claimed before those tries were sent. A later answer may already include one of them. */
  private wasClaimedBefore = false

  private constructor(
    private readonly key: string,
    private readonly CouponId: number,
  ) {}

  static of(CouponId: number): PendingClaim {
    const key = `${memberVersion()} ${CouponId}`
    const claim = pending.get(key) ?? new PendingClaim(key, CouponId)
    pending.set(key, claim)
    return claim
  }

  /** Sends one try, and returns whether the coupon is now claimed. `isClaimed` is what the server has said of it so far. */
  async send(call: Call, AmountSpent: number, isClaimed: boolean): Promise<boolean> {
    const earlier = this.unanswered
    if (earlier.length === 0) this.wasClaimedBefore = isClaimed
    this.unanswered = [...earlier, AmountSpent]
    const { Response } = await call(ClaimCoupon, { Request: { CouponId: this.CouponId, AmountSpent, UserId: userId() } })
    this.unanswered = this.unanswered.toSpliced(this.unanswered.indexOf(AmountSpent), 1)
    return Response.ResponseCode === CLAIM_ACCEPTED || this.wasAccepted(call, earlier)
  }

  /** The server refuses a second claim. That is no failure if the first one was ours and only its answer is missing. */
  private async wasAccepted(call: Call, amounts: readonly number[]): Promise<boolean> {
    if (amounts.length === 0 || this.wasClaimedBefore) return false
    const { ClaimedCoupons } = await call(Func_GetClaimedCoupons, {})
    return ClaimedCoupons.some(({ COUPON_ID, TX_AMOUNT }) => COUPON_ID === String(this.CouponId) && amounts.includes(TX_AMOUNT))
  }

  /** The confirmation is shown. It must not be shown a second time. */
  end(): void {
    pending.delete(this.key)
  }
}
