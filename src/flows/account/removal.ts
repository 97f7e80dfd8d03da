import { accountDetails, changingCards } from '@/core/cards'
import { outcomeUnknown } from '@/core/lostAnswer'
import type { LocalUserCardsRec } from '@/model/local'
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
export async function removeOnServer(call: Call, { CardNumber, Email }: LocalUserCardsRec): Promise<string | undefined> {
  const send = () => call(RemoveCard, { cardnum: CardNumber, email: Email })
  const sent = await sendChange(() => changingCards(send), {
    refusal: answer => (answer.Response.MessageCode === REMOVED ? undefined : replyRefusal(answer)),
    isMade: async () => (await accountDetails(callServer, Email)).every(card => card.CardNumber !== CardNumber),
  })
  if (sent.outcome === 'refused') return sent.reason
  if (sent.outcome === 'unknown') return outcomeUnknown('the card was removed', 'your cards')
}

export const UpdateLocalUserCards = ({ Id, CardNumber }: LocalUserCardsRec) =>
  transaction(LocalUserCards.steps.Delete(Id), LocalLastLoggedInCards.steps.Delete(CardNumber))

/** The card is removed by now, so a mail that fails is only traced. */
export function sendRemovalMail(call: Call, card: LocalUserCardsRec, wasLastCard: boolean) {
  const mail = { To: card.Email, From: settings.MailSenderAddress, RecipientFirstname: card.FirstName }
  const CardType = programmeInMails(card.CardType)
  return handled('CardDetails.RemoveCard', () =>
    wasLastCard ? call(SendEmailDA, mail) : call(SendEmailRC, { ...mail, Cardnumber: card.CardNumber, CardType }),
  )
}
