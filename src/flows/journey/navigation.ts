import type { JourneyDetails } from '@/model/journey'
import { userId } from '@/runtime/member'
import type { Part } from '@/runtime/part'
import { LocalSessionJourney } from '@/store/tables'

/** Navigation between the journey's screens. */

export const backToList = (screen: Part) => screen.open('StampsList', {}, { insteadOf: 'StampsList' })

/** Opens the circle on the promotion and card that the member looked at last, or the list if there is none. */
export async function backToCircle(screen: Part): Promise<void> {
  const last = await LocalSessionJourney.first({ where: { Id: userId() } })
  if (!last) return backToList(screen)
  const inputs = { PromoID: last.PromoId, Cardnumbers: last.Cardnumbers, SetSelectedCard: last.SelectedCard }
  await screen.open('TavoCircle', inputs, { insteadOf: 'TavoCircle' })
}

export const openTerms = (screen: Part, journey: JourneyDetails) =>
  screen.open('JourneyTerms', { Terms: journey.Terms_Condition, DTI: journey.DTIPermit })
