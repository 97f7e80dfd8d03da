import { accountDetails, cardIn, changingCards, storeCards } from '@/core/cards'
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
export async function removeOnServer(call: Call, { CardNumber, Email }: LocalUserCardsRec): Promise<string | undefined> {
  const send = () => call(RemoveCard, { cardnum: CardNumber, email: Email })
  const sent = await sendChange(() => changingCards(send), {
    refusal: answer => replyRefusal(answer, [DONE, REMOVED]),
    async isMade() {
      const cards = await accountDetails(callServer, Email)
      // Without any card, the server may just have failed to read them.
      return cards.length === 0 ? undefined : !cardIn(cards, CardNumber)
    },
  })
  if (sent.outcome !== 'made') return problemOf(sent, outcomeUnknown('the card was removed', 'your cards'))
}

/**
 * Whether the account has no card left, after the only one on the phone was removed. Then it is deactivated. That list was
 * fetched just before, so it counts unless the server names another card.
 */
export async function hasNoCardLeft({ Email }: LocalUserCardsRec): Promise<boolean> {
  const quickly: Call = (operation, inputs) => callServer(operation, inputs, { timeout: settings.tillTimeout })
  const cards = (await handled('CardDetails.HasNoCardLeft', () => accountDetails(quickly, Email))) ?? []
  await handled('CardDetails.StoreCards', () => storeCards(cards, Email))
  return cards.length === 0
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
