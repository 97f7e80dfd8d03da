import { primaryCard } from '@/core/cards'
import type { LocalUserCardsRec } from '@/model/local'
import { SecurityKey } from '@/model/operations/member'
import { CommunicationError } from '@/runtime/errors'
import type { Part } from '@/runtime/part'
import { settings } from '@/runtime/settings'
import { after } from '@/runtime/timers'

type Card = Pick<LocalUserCardsRec, 'CardNumber' | 'NameOnCard' | 'CardExpiry' | 'Sequence' | 'DOB' | 'Gender' | 'CardType'>

/** The text of the card's QR side; empty when the server does not answer in time. */
async function codeOf(part: Part, card: Card): Promise<string> {
  const asked = part.call(SecurityKey, {
    CardNoParam: card.CardNumber,
    CardNameParam: card.NameOnCard,
    ExpiryDateParam: card.CardExpiry,
    SeqNoParam: card.Sequence,
    DateOfBirthParam: card.DOB,
    GenderParam: card.Gender,
    CardTypeParam: card.CardType,
  })
  const late = new Promise<{ SecurityKey_Result: string }>(resolve =>
    after(settings.cardCodeTimeout, () => resolve({ SecurityKey_Result: '' })),
  )
  try {
    return (await Promise.race([asked, late])).SecurityKey_Result
  } catch (error) {
    if (error instanceof CommunicationError) return ''
    throw error
  }
}

/** Opens the virtual card screen for a card. */
export async function showCard(part: Part, card: Card): Promise<void> {
  await part.busy(async () =>
    part.open('VCscreen', {
      Link: await codeOf(part, card),
      tavocardno: card.CardNumber,
      tavocardtype: card.CardType === '1' ? '001' : card.CardType,
      tavoname: card.NameOnCard,
      tavocarddob: card.DOB,
      tavocardgender: card.Gender,
      tavocardsequence: card.Sequence,
      tavocardexpirydate: card.CardExpiry.replace(/^(\d\d).\d\d.(\d{4}).*$/, '$1$2'),
    }),
  )
}

/** Opens the virtual card screen for the member's primary card. */
export async function openVirtualCard(part: Part): Promise<void> {
  const card = await primaryCard()
  if (card) await showCard(part, card)
  else part.feedback('info', 'There is no card on this phone yet.')
}
