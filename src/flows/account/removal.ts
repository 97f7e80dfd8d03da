import { accountDetails, changingCards, openDeactivation, UpdateLocalUserCardStorage } from '@/core/cards'
import { outcomeUnknown, problemOf } from '@/core/lostAnswer'
import type { LocalUserCardsRec } from '@/model/local'
import { DONE } from '@/model/memberService'
import { REMOVED, RemoveCard, SendEmailDA, SendEmailRC } from '@/model/operations/account'
import { handled } from '@/runtime/errors'
import { replyRefusal, sendChange } from '@/runtime/sendChange'
import { type Call, callServer } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { transaction } from '@/store/sql'
import { LocalLastLoggedInCards, LocalUserCards } from '@/store/tables'
import { programmeInMails } from '@/ui/verify/notices'

/** The steps of removing a card from the account. */

/** Removes the card on the server. Returns what to tell the member if it is not known to be removed. */
export async function removeOnServer(call: Call, { CardNumber, Email }: LocalUserCardsRec, isLast: boolean): Promise<string | undefined> {
  if (isLast) await openDeactivation.keep({ isStillThere: false })
  const send = () => call(RemoveCard, { cardnum: CardNumber, email: Email })
  const sent = await sendChange(() => changingCards(send), {
    refusal: answer => replyRefusal(answer, [DONE, REMOVED]),
    isMade: async () => (await accountDetails(callServer, Email)).every(card => card.CardNumber !== CardNumber),
  })
  if (sent.outcome !== 'unknown') await handled('CardDetails.RemoveCard', () => openDeactivation.end())
  if (sent.outcome !== 'made') return problemOf(sent, outcomeUnknown('the card was removed', 'your cards'))
}

/** Whether the account has cards that the phone did not know. A card may be registered on another device. */
export async function hasOtherCards({ Email }: LocalUserCardsRec): Promise<boolean> {
  const quickly: Call = (operation, inputs) => callServer(operation, inputs, { timeout: settings.tillTimeout })
  const cards = await handled('CardDetails.HasOtherCards', () => UpdateLocalUserCardStorage(Email, quickly))
  return cards !== undefined && cards.length > 0
}

/** The server has removed the card, so a full phone must not report a failure. It fetches the cards again when there is room. */
export const UpdateLocalUserCards = ({ Id, CardNumber }: LocalUserCardsRec) =>
  handled('CardDetails.UpdateLocalUserCards', () =>
    transaction(LocalUserCards.steps.Delete(Id), LocalLastLoggedInCards.steps.Delete(CardNumber)),
  )

/** The card is removed by now, so a mail that fails is only traced. */
export function sendRemovalMail(call: Call, card: LocalUserCardsRec, wasLastCard: boolean) {
  const mail = { To: card.Email, From: settings.MailSenderAddress, RecipientFirstname: card.FirstName }
  const CardType = programmeInMails(card.CardType)
  return handled('CardDetails.RemoveCard', () =>
    wasLastCard ? call(SendEmailDA, mail) : call(SendEmailRC, { ...mail, Cardnumber: card.CardNumber, CardType }),
  )
}
