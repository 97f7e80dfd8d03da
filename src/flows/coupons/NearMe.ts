import { GetCurrentLocation } from '@/core/location'
import type { BranchRec } from '@/model/content'
import { GET_NEAR_COUPON_IDS } from '@/model/operations/catalogue'
import type { ConsolidatedCouponsRec } from '@/model/ZaREDA_VOZ_UZA'
import { makeLive } from '@/runtime/live'
import type { Call } from '@/runtime/server'

const ALL_BRANCHES: BranchRec = { BRANCH_ID: 1, BRANCH_NAME: 'All Orla Branches' }
export const NEAR_ME: BranchRec = { BRANCH_ID: 2, BRANCH_NAME: 'Near Me' }

/** The entries of the branch filter, and the coupons and offers that can be used near the phone. */
export class NearMe {
  /** Nearest first. `undefined` until the server has answered. */
  NearMeCouponList: readonly ConsolidatedCouponsRec[] | undefined = undefined
  /** The list was asked for with a real position. */
  hasPosition = false

  constructor(private readonly call: Call) {
    makeLive(this)
  }

  get Branches(): readonly BranchRec[] {
    return this.NearMeCouponList ? [ALL_BRANCHES, NEAR_ME] : [ALL_BRANCHES]
  }

  /** Asks also without a position, so "Near Me" is offered to a member who allows the location later. */
  async GetNearBranches(): Promise<void> {
    const { Latitude, Longtitude } = await GetCurrentLocation()
    this.NearMeCouponList = (await this.call(GET_NEAR_COUPON_IDS, { Latitude, Longtitude })).NearCouponsIdList
    this.hasPosition = Latitude !== 0 || Longtitude !== 0
  }
}
