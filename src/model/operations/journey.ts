/*
 * Declares the calls for stamp promotions and the shapes of what they send and receive. The
 * promotion id from the ongoing or claimed list, together with a card number, selects the
 * milestones, the stamp history, the redemption and the redemption details. Most calls wrap their
 * input in `Request` and their output in `Response`, but the stamp history and the text message
 * take bare fields. Nothing is stored here, so callers carry ids and card numbers from one call to
 * the next.
 */
import type { Rec } from '@/model/fields'
import { binaryData, boolean, date, dateTime, decimal, integer, longInteger, record, secret, text } from '@/model/fields'
import { contentReply, dataAction, operation } from '@/model/operation'

/** The stamp promotions. The spelling of the fields differs between the records, as it does on the server. */

export const SUCCESS = '101'

// ---- The lists

export const GetOngoingPromosRequestRec = record({ CardNumbers: secret(), Token: text(), MaxRecords: integer(3) })

export const PromoRec = record({
  PROMO_ID: text(),
  TITLE: text(),
  DESCRIPTION: text(),
  PROMO_IMG_BINARY: binaryData(),
  PROMO_START_DATE: date(),
  PROMO_END_DATE: date(),
})
export type PromoRec = Rec<typeof PromoRec>

export const GetOngoingPromosResponseRec = contentReply(PromoRec, text())

export const GetOngoingPromos = operation(
  'GetOngoingPromos',
  { Request: GetOngoingPromosRequestRec },
  { Response: GetOngoingPromosResponseRec },
)

/** A `MaxRecord` of 0 means all. */
export const GetClaimedPromosRequestRec = record({ CardNumbers: secret(), Token: text(), MaxRecord: integer() })

/**
 * `PromoId` is an integer here, but text in `PromoRec` and in the requests that take a promotion
 * id. An id from this list has to become text first, 12 to "12", before it is sent on or compared
 * with a `PROMO_ID`.
 */
export const ClaimedPromoRec = record({
  Title: text(),
  CardNumber: text(),
  CompletedDate: dateTime(),
  PromoImg: binaryData(),
  RedemptionCode: text(),
  PromoId: integer(),
})
export type ClaimedPromoRec = Rec<typeof ClaimedPromoRec>

export const ClaimedPromosRec = contentReply(ClaimedPromoRec, text())

export const GetClaimedPromos = operation('GetClaimedPromos', { Request: GetClaimedPromosRequestRec }, { Response: ClaimedPromosRec })

// ---- One card in one promotion

export const GetMilestonesRequestRec = record({ CardNumber: secret(), PromoID: text() })

/**
 * `MIN_PURCHASE_AMOUNT` is text, unlike the decimal `TransAmount` of a purchase, so it needs
 * parsing before any arithmetic. Redemption has an end date of its own beside the promotion's, and
 * two separate flags tell whether the reward is taken and whether it can be.
 */
export const MilestoneRec = record({
  TITLE: text(),
  DESCRIPTION: text(),
  SUB_HEADER_PROMO: text(),
  BUTTON_LABEL: text(),
  MIN_PURCHASE_AMOUNT: text(),
  DTI_PERMIT: text(),
  TERMS_CONDITION: text(), // HTML
  PROMO_BACKGROUND: binaryData(),
  CIRCLE_IMAGE: binaryData(), // shows the stops that the card has reached
  PROMO_START_DATE: date(),
  PROMO_END_DATE: date(),
  REDEMPTION_END_DATE: date(),
  IS_REDEEMED: boolean(),
  IS_REDEEMABLE: boolean(),
  NO_OF_STAMP: integer(),
  MAX_STAMPS: integer(),
})
export type MilestoneRec = Rec<typeof MilestoneRec>

/**
 * `ResponseCode` is a number in this reply, while `SUCCESS` is the text '101'. A strict comparison
 * of the two is false even for 101, so convert one side first. `ResponseData` is a single record,
 * not a list.
 */
export const GetMilestonesResponseRec = record({ ResponseCode: longInteger(), ResponseMessage: text(), ResponseData: MilestoneRec })

export const GetMilestones = operation('GetMilestones', { Request: GetMilestonesRequestRec }, { Response: GetMilestonesResponseRec })

/** The app asks at every load of a complete card. The server sends the text message once. */
export const SendJourneySMS = operation(
  'SendJourneySMS',
  { PromoId: text(), Cardnumber: secret(), Email: text(), Mobile: text(), Message: text() },
  {},
)

/** A purchase that earned a stamp. */
export const HistoryResponseRec = record({
  Cardnumber: text(),
  TransAmount: decimal(),
  PromoId: text(),
  BranchName: text(),
  TransDate: dateTime(),
})

export const GetStampHistoryResponseRec = contentReply(HistoryResponseRec, text())

export const GetStampHistoryByCardnum = dataAction(
  'Journey/MilestoneHistory',
  'GetStampHistoryByCardnum',
  { History: GetStampHistoryResponseRec },
  { Cardnumber: secret(), PromoId: text() },
)

// ---- The reward

export const RedeemPromoRec = record({
  CardNumber: secret(),
  PromoId: text(),
  Token: text(),
  Cardnumbers: secret(),
  Email: text(),
  Mobile: text(),
})

export const VoucherCodeRec = record({ VoucherCode: text() })

/**
 * The code is nested: a caller reads `Response.ResponseData.VoucherCode`. `ResponseCode` is text
 * here, so it compares directly with `SUCCESS`.
 */
export const RedeemPromoResponseRec = record({ ResponseCode: text(), ResponseMessage: text(), ResponseData: VoucherCodeRec })

/** A repeated request gets the same voucher code, so a lost answer loses nothing. */
export const RedeemPromo = operation('RedeemPromo', { Request: RedeemPromoRec }, { Response: RedeemPromoResponseRec })

/**
 * The key is `Cardnumber`, with a small n, whereas `RedeemPromoRec` has `CardNumber` and also a
 * separate `Cardnumbers`. Copying fields between the two requests by name would miss the card.
 */
export const GetRedemptionInfoRequestRec = record({ Cardnumber: secret(), PromoId: text() })

export const RedemptionInfoRec = record({ RedemptionCode: text(), BranchName: text(), CompanyName: text(), RedemptionDate: dateTime() })
export type RedemptionInfoRec = Rec<typeof RedemptionInfoRec>

export const GetRedemptionInfoResponseRec = contentReply(RedemptionInfoRec, text())

export const GetRedemptionInfo = operation(
  'GetRedemptionInfo',
  { Request: GetRedemptionInfoRequestRec },
  { Response: GetRedemptionInfoResponseRec },
)
