import { accountDetails, changingCards, openDeactivation } from '@/core/cards'
import { outcomeUnknown, problemOf } from '@/core/lostAnswer'
import type { LocalUserCardsRec } from '@/model/local'
import { REMOVED, RemoveCard, SendEmailDA, SendEmailRC } from '@/model/operations/account'
import { now } from '@/runtime/clock'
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
  if (isLast) await openDeactivation.keep({ time: now() })
  const send = () => call(RemoveCard, { cardnum: CardNumber, email: Email })
  const sent = await sendChange(() => changingCards(send), {
    refusal: answer => (answer.Response.MessageCode === REMOVED ? undefined : replyRefusal(answer)),
    isMade: async () => (await accountDetails(callServer, Email)).every(card => card.CardNumber !== CardNumber),
  })
  if (sent.outcome !== 'unknown') await handled('CardDetails.RemoveCard', () => openDeactivation.end())
  if (sent.outcome !== 'made') return problemOf(sent, outcomeUnknown('the card was removed', 'your cards'))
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
