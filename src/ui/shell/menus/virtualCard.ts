import { NO_CARD_YET, primaryCard } from '@/core/cards'
import type { LocalUserCardsRec } from '@/model/local'
import { currentScreen } from '@/runtime/navigation'
import type { Part } from '@/runtime/part'

type Card = Pick<LocalUserCardsRec, 'CardNumber' | 'NameOnCard' | 'CardExpiry' | 'Sequence' | 'DOB' | 'Gender' | 'CardType'>

/** Month and year of the expiry, as the virtual card screen takes them: `052027`. */
export const expiryInput = ({ CardExpiry }: Pick<LocalUserCardsRec, 'CardExpiry'>) => CardExpiry.replace(/^(\d\d).\d\d.(\d{4}).*$/, '$1$2')

/** Opens the virtual card screen at once. That screen fetches the card's code, so nobody waits for the server here. */
export function showCard(part: Part, card: Card): Promise<void> {
  const inputs = {
    tavocardno: card.CardNumber,
    tavocardtype: card.CardType === '1' ? '001' : card.CardType,
    tavoname: card.NameOnCard,
    tavocarddob: card.DOB,
    tavocardgender: card.Gender,
    tavocardsequence: card.Sequence,
    tavocardexpirydate: expiryInput(card),
  }
  // Another card replaces the one that is shown, so one step back leaves the screen.
  const isShown = currentScreen()?.instance.type.part === 'VCscreen'
  return part.open('VCscreen', inputs, isShown ? { insteadOf: 'VCscreen' } : {})
}

/** Opens the virtual card screen for the member's primary card. */
export async function openVirtualCard(part: Part): Promise<void> {
  const card = await primaryCard()
  if (card) await showCard(part, card)
  else part.feedback('info', NO_CARD_YET)
}
