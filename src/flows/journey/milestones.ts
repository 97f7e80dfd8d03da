/*
 * Puts a chosen card at the front of a list, asks the server for the milestones of one card and
 * promotion, and renames the reply's fields for the screens. A refused request throws before any
 * data is returned, so the two mappings at the end work on a successful reply. The second mapping
 * builds on the first.
 */
import { primaryNumber } from '@/core/cards'
import {
  TextTextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanBooleanIntegerIntegerRecord as CircleDetails,
  TextTextTextTextTextTextTextBinaryDataBinaryDataDateDateDateDateDateDateBooleanIntegerIntegerRecord as ClaimedDetails,
  type JourneyDetails,
} from '@/model/journey'
import type { LocalUserCardsRec } from '@/model/local'
import { GetMilestones, type MilestoneRec, SUCCESS } from '@/model/operations/journey'
import { UserException } from '@/runtime/errors'
import type { Call } from '@/runtime/server'

/** Moves the card with this number to the front, or else the primary card. The others keep their order. */
export async function withCardFirst(cards: readonly LocalUserCardsRec[], number = ''): Promise<LocalUserCardsRec[]> {
  // An empty number counts as none, hence `||`. If `first` matches no card, the order stays as it
  // was. With cards A, B, C and number C, the result is C, A, B.
  const first = number || (await primaryNumber())
  return [...cards.filter(card => card.CardNumber === first), ...cards.filter(card => card.CardNumber !== first)]
}

export async function fetchMilestones(call: Call, CardNumber: string, PromoID: number): Promise<MilestoneRec> {
  const { Response } = await call(GetMilestones, { Request: { CardNumber, PromoID: String(PromoID) } })
  // `String` lets a numeric code match as well, and an empty message gets the fallback text.
  if (String(Response.ResponseCode) !== SUCCESS) throw new UserException(Response.ResponseMessage || 'This promotion is not available.')
  return Response.ResponseData
}

export const journeyDetailsOf = (reply: MilestoneRec): JourneyDetails =>
  ClaimedDetails({
    Title: reply.TITLE,
    Description: reply.DESCRIPTION,
    Sub_Header_Promo: reply.SUB_HEADER_PROMO,
    Button_Label: reply.BUTTON_LABEL,
    DTIPermit: reply.DTI_PERMIT,
    Terms_Condition: reply.TERMS_CONDITION,
    Promo_Background: reply.PROMO_BACKGROUND,
    Circle_Image: reply.CIRCLE_IMAGE,
    PromoStartDate: reply.PROMO_START_DATE,
    PromoEndDate: reply.PROMO_END_DATE,
    RedemptionEndDate: reply.REDEMPTION_END_DATE,
    Redeemed: reply.IS_REDEEMED,
    Stamps: reply.NO_OF_STAMP,
    MaxStamps: reply.MAX_STAMPS,
  })

/**
 * Adds the one field that `ClaimedDetails` is not given.
 */
export const circleDetailsOf = (reply: MilestoneRec) => CircleDetails({ ...journeyDetailsOf(reply), Reedemable: reply.IS_REDEEMABLE })
