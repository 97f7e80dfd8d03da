import { soon } from '@/flows/soon'
import { longInteger } from '@/model/fields'

export const screens = {
  Coupons: soon('CouponsOffers', 'Coupons', { Param_CouponId: longInteger() }, 'coupons'),
  Offers: soon('CouponsOffers', 'Offers', { Param_CouponId: longInteger() }, 'offers'),
}

declare module '@/runtime/screens' {
  interface Journeys {
    coupons: typeof screens
  }
}
