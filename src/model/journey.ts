import { boolean, dateTime, integer, record, text } from './fields'

/** The state of the journey's screens. Their plain messages use the screen's popup instead of a record. */

/** A message with a title. */
export const TextTextTextTextBooleanRecord = record({
  ButtonLabel: text(),
  Content: text(),
  Title: text(),
  VoucherCode: text(),
  Visible: boolean(),
})

/** The popup with the voucher code. */
export const TextBoolean2Record = record({ VoucherCode: text(), Visible: boolean() })

export const Text6Record = record({ VoucherCode: text() })

/** The banner that asks before a redemption. */
export const Boolean4Record = record({ Visible: boolean() })

/** The message of a stop. `Order` is the number of the stop. */
export const BooleanInteger1Record = record({ Show: boolean(), Order: integer() })

/** Where and when a card redeemed its reward. */
export const TextTextTextDateTimeRecord = record({ Branch: text(), Code: text(), Company: text(), RedmDate: dateTime() })
