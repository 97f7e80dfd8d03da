import { LocalCouponsRec } from '../src/model/local'

/** Coupons as a catalogue pull brings them. */
export function couponRows(count: number): LocalCouponsRec[] {
  return Array.from({ length: count }, (_, at) =>
    LocalCouponsRec({
      COUPON_ID: at + 1,
      TITLE: `Save ${at % 60} % on your next visit ${at}`,
      COUPON_TYPE: 'DISCOUNT',
      CATEGORY: String(at % 10),
      COUPON_MAINTYPE: at % 2 ? 'SHOWAPP' : 'ORLARETAILSTORE',
      DESCRIPTION: 'Valid in all participating stores. '.repeat(4),
      INSTRUCTIONS: '<p>Show this coupon at the till.</p>'.repeat(3),
      TERMS_CONDITION: '<ul><li>One coupon for each purchase.</li></ul>'.repeat(4),
      DATE_START_SHOWING: '2026-01-01 00:00:00',
      DATE_END_SHOWING: '2027-12-31 00:00:00',
    }),
  )
}
