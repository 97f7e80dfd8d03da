import { memberRow } from '@/core/member'
import type { LocalUserCardsRec } from '@/model/local'
import { GetMilestones, type MilestoneRec, SUCCESS } from '@/model/operations/journey'
import { UserException } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import type { Part } from '@/runtime/part'
import type { Call } from '@/runtime/server'
import { LocalSessionJourney } from '@/store/tables'

/** Steps that several screens of the journey take. */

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

export const backToList = (screen: Part) => screen.open('StampsList', {}, { insteadOf: 'StampsList' })

/** Opens the circle on the promotion and card that the member looked at last, or the list if there is none. */
export async function backToCircle(screen: Part): Promise<void> {
  const last = await LocalSessionJourney.first({ where: { Id: userId() } })
  if (!last) return backToList(screen)
  const inputs = { PromoID: last.PromoId, Cardnumbers: last.Cardnumbers, SetSelectedCard: last.SelectedCard }
  await screen.open('TavoCircle', inputs, { insteadOf: 'TavoCircle' })
}

export const openTerms = (screen: Part, journey: MilestoneRec) =>
  screen.open('JourneyTerms', { Terms: journey.TERMS_CONDITION, DTI: journey.DTI_PERMIT })
