import { markCardsOutdated } from '@/core/cards'
import { outcomeUnknown } from '@/core/lostAnswer'
import { GeneralResponseRec } from '@/model/account'
import { parseOneOrMany, parseRecord } from '@/model/json'
import type { LocalUserCardsRec } from '@/model/local'
import { DONE, MemberDetailsItemRec } from '@/model/memberService'
import { REMOVED, RemoveCard, SendEmailDA, SendEmailRC } from '@/model/operations/account'
import { AccountDetails } from '@/model/operations/member'
import { handled, sendChange } from '@/runtime/errors'
import type { Call } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { transaction } from '@/store/sql'
import { LocalLastLoggedInCards, LocalUserCards } from '@/store/tables'
import { programmeInMails } from '@/ui/verify/notices'

/** The steps of removing a card from the account. */

async function hasLeftAccount(call: Call, { CardNumber, Email }: LocalUserCardsRec): Promise<boolean> {
  const { Response } = await call(AccountDetails, { email: Email })
  const cards = parseOneOrMany(MemberDetailsItemRec, Response, 'MemberDetails')
  return parseRecord(GeneralResponseRec, Response).MessageCode === DONE && cards.every(card => card.CardNumber !== CardNumber)
}

/** Removes the card on the server. Returns what to tell the member if it is not known to be removed. */
export async function removeOnServer(call: Call, card: LocalUserCardsRec): Promise<string | undefined> {
  await markCardsOutdated()
  const answer = await sendChange(() => call(RemoveCard, { cardnum: card.CardNumber, email: card.Email }))
  if (!answer) {
    const isRemoved = await handled('CardDetails.RemoveCard', () => hasLeftAccount(call, card))
    return isRemoved ? undefined : outcomeUnknown('the card was removed', 'your cards')
  }
  const { MessageCode, MessageText } = answer.Response
  if (MessageCode !== DONE && MessageCode !== REMOVED) return MessageText || 'The card could not be removed. Please try again later.'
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
