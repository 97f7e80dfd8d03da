import { GeneralResponseRec } from '@/model/account'
import { parseOneOrMany, parseRecord } from '@/model/json'
import type { LocalUserCardsRec } from '@/model/local'
import { DONE, MemberDetailsItemRec } from '@/model/memberService'
import { AccountDetails } from '@/model/operations/member'
import { SyncFunctions } from '@/model/state'
import { inBackground, isUnanswered, UserException } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { type Call, callServer } from '@/runtime/server'
import { after } from '@/runtime/timers'
import { same, sql, transaction } from '@/store/sql'
import { LocalLastLoggedInCards, LocalLastSyncDate, LocalUserCards } from '@/store/tables'
import { cardDate, withoutBlanks } from './cardFormat'
import { Delete_LastSyncDate, Insert_LastSyncDate } from './lastSync'
import { deleteOtherMembers, memberRow } from './member'

const { SyncLocTargCoupons } = SyncFunctions

// ---- From the server to the phone

export const CARDS_NOT_FETCHED = 'Your cards could not be fetched. Please try again later.'

/** Fetches the account's cards. */
export async function accountDetails(call: Call, email: string): Promise<MemberDetailsItemRec[]> {
  const { Response } = await call(AccountDetails, { email })
  const { MessageCode, MessageText } = parseRecord(GeneralResponseRec, Response)
  if (MessageCode !== DONE) throw new UserException(MessageText || CARDS_NOT_FETCHED)
  return parseOneOrMany(MemberDetailsItemRec, Response, 'MemberDetails').filter(({ CardNumber }) => CardNumber !== '')
}

/** The changes of cards that are running. Cards that are fetched meanwhile may be from before the change. */
let runningChanges = 0

/** Replaces the signed-in member's cards, also in the copy that stays after a sign-out. An empty list changes nothing. */
export async function storeCards(cards: readonly MemberDetailsItemRec[], email: string): Promise<void> {
  if (cards.length === 0) return
  const UserId = userId()
  const rows = cards.map(card => ({ ...card, Id: card.CardNumber, Email: email, UserId, MemberSince: cardDate(card.MemberSince) }))
  // A new card may have older targeted coupons, so they are fetched from the beginning.
  const isKnown = sql`SELECT ${LocalUserCards.CardNumber} FROM ${LocalUserCards}`
  const isNew = sql`SELECT 1 FROM JSON_EACH(${JSON.stringify(rows.map(({ Id }) => Id))}) WHERE value NOT IN (${isKnown})`
  const resetTargetedSync = sql`DELETE FROM ${LocalLastSyncDate} WHERE ${same(LocalLastSyncDate.Function, SyncLocTargCoupons)} AND EXISTS (${isNew})`
  await transaction(
    resetTargetedSync,
    ...(runningChanges === 0 ? [Delete_LastSyncDate(OUTDATED_CARDS)] : []),
    ...deleteOtherMembers(UserId),
    LocalUserCards.steps.DeleteAll(),
    LocalLastLoggedInCards.steps.DeleteAll(),
    LocalUserCards.steps.CreateOrUpdateAll(rows),
    LocalLastLoggedInCards.steps.CreateOrUpdateAll(rows),
  )
}

/** Fetches of cards are numbered in the order in which they start. */
let lastFetch = 0
/** The newest fetch whose answer is stored. An older answer that comes later is dropped. */
let storedFetch = 0

/** Brings the cards on the phone up to date, and returns them as the server has them. */
export async function UpdateLocalUserCardStorage(InEmail: string, call: Call = callServer): Promise<readonly MemberDetailsItemRec[]> {
  lastFetch += 1
  const fetch = lastFetch
  const cards = await accountDetails(call, InEmail)
  if (fetch > storedFetch) {
    storedFetch = fetch
    await storeCards(cards, InEmail)
  }
  return cards
}

/** A row with this code in `LocalLastSyncDate` means that the cards may have changed on the server. `storeCards` removes it. */
export const OUTDATED_CARDS = 'OUTDATED_CARDS'

/** Marks the cards as changed on the server, until they are fetched anew. Fetches that are running no longer count. */
export async function markCardsOutdated(): Promise<void> {
  storedFetch = lastFetch
  await Insert_LastSyncDate(OUTDATED_CARDS)
}

/** In milliseconds. On a weak line no event tells that the server can be reached again. */
const RETRY = 10_000

/** Fetches missing or outdated cards until the server answers. A member who sees an old balance would repeat a transfer that was made. */
export function refreshLater(): void {
  const refresh = () =>
    refreshOutdatedCards().catch(error => {
      if (isUnanswered(error)) refreshLater()
      throw error
    })
  after(RETRY, () => inBackground('Cards.RefreshLater', refresh), 'outdated cards')
}

/**
 * Sends a change of cards. If its answer is lost, the cards are still fetched when the connection is back. An urgent
 * change is also sent by a phone that has no room for the mark.
 */
export async function changingCards<T>(send: () => Promise<T>, isUrgent = false): Promise<T> {
  await markCardsOutdated().catch(error => {
    if (!isUrgent) throw error
  })
  const end = startCardChange()
  try {
    return await send()
  } finally {
    end()
    refreshLater()
  }
}

/** Keeps the mark of outdated cards until the returned function is called, whoever fetches them meanwhile. */
export function startCardChange(): () => void {
  runningChanges += 1
  return () => {
    runningChanges -= 1
    // A fetch that has started meanwhile may have the cards from before the change.
    storedFetch = lastFetch
  }
}

/** Fetches the cards if they may have changed, or if they did not arrive after the sign-in. Returns whether it did. */
export async function refreshOutdatedCards(): Promise<boolean> {
  const member = await memberRow()
  if (!member) return false
  const areOutdated = (await LocalLastSyncDate.count({ Function: OUTDATED_CARDS })) > 0
  if (!areOutdated && (await Vldtn_UserHasExistingLocalInfo())) return false
  await UpdateLocalUserCardStorage(member.Email)
  return true
}

// ---- The signed-in member's cards

export const NO_CARD_YET = 'There is no card on this phone yet.'

/** What the phone and the server both tell of a card. */
export type Cards = readonly Pick<LocalUserCardsRec, 'CardNumber' | 'CardStatus' | 'Balance'>[]

export const cardIn = (cards: Cards, number: string) => cards.find(({ CardNumber }) => CardNumber === number)

export const memberCards = (limit = 0) => LocalUserCards.rows({ where: { UserId: userId() }, order: 'NameOnCard', limit })

export async function Vldtn_UserHasExistingLocalInfo(): Promise<boolean> {
  return (await LocalUserCards.count({ UserId: userId() })) > 0
}

/** The card that the member has chosen, else the first one. */
export async function primaryCard(): Promise<LocalUserCardsRec | undefined> {
  const [cards, member] = await Promise.all([memberCards(), memberRow()])
  return cards.find(({ CardNumber }) => CardNumber === member?.PrimaryCard) ?? cards[0]
}

/**
 * The number of `primaryCard`. The one in the member's row may be that of a card that was removed or replaced since, so it
 * counts only until the cards have arrived.
 */
export async function primaryNumber(): Promise<string> {
  return (await primaryCard())?.CardNumber ?? (await memberRow())?.PrimaryCard ?? ''
}

/** Home's lists count only card type "2" as premium. */
export async function isPremiumForHome(): Promise<boolean> {
  return (await memberCards()).some(({ CardType }) => CardType === '2')
}

/** The server sends a card's type as a number or as a name. */
export const isPremiumCard = ({ CardType }: Pick<LocalUserCardsRec, 'CardType'>) => /^(2|prestige|vadidevi)$/i.test(CardType)

/** Whether the member has a premium card. */
export async function isPremium(): Promise<boolean> {
  return (await memberCards()).some(isPremiumCard)
}

/** Whether a card number is in a premium range. The range begins at the first digit or at the second. */
export const isPremiumNumber = (CardNumber: string) => /^\d?888000[123]/.test(withoutBlanks(CardNumber))

// ---- Lists of card numbers

type Card = Pick<LocalUserCardsRec, 'CardNumber'>

export const Func_JoinCardNumbers = (CardnumberList: readonly Card[]) => CardnumberList.map(({ CardNumber }) => CardNumber).join(',')

/** The numbers of all the member's cards. */
export const Func_GetLocConcatCardnums = async () => Func_JoinCardNumbers(await memberCards())
