import { memberRow } from '@/core/member'
import type { LocalUserCardsRec } from '@/model/local'
import { GetMilestones, type MilestoneRec, SUCCESS } from '@/model/operations/journey'
import { UserException } from '@/runtime/errors'
import type { Call } from '@/runtime/server'

/** Moves the card with this number to the front, or else the primary card. The others keep their order. */
export async function withCardFirst(cards: readonly LocalUserCardsRec[], number = ''): Promise<LocalUserCardsRec[]> {
  const first = number || (await memberRow())?.PrimaryCard
  return [...cards.filter(card => card.CardNumber === first), ...cards.filter(card => card.CardNumber !== first)]
}

export async function fetchMilestones(call: Call, CardNumber: string, PromoID: number): Promise<MilestoneRec> {
  const { Response } = await call(GetMilestones, { Request: { CardNumber, PromoID: String(PromoID) } })
  if (String(Response.ResponseCode) !== SUCCESS) throw new UserException(Response.ResponseMessage || 'This promotion is not available.')
  return Response.ResponseData
}
