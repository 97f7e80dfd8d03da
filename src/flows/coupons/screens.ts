/*
 * Maps each coupon screen to a loader for its view and adds the map to `Journeys`.
 */
import { screen } from '@/runtime/screens'

export const screens = {
  Coupons: screen(() => import('./Coupons.view')),
  Offers: screen(() => import('./Offers.view')),
  CouponRedeem: screen(() => import('./CouponRedeem.view')),
}

declare module '@/runtime/screens' {
  interface Journeys {
    coupons: typeof screens
  }
}
