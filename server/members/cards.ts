import type { CallContext } from '@server/dispatch'
import type { World } from '@server/world'
import { MemberDetailsItemRec, type MemDatumRec } from '@/model/memberService'
import { isSameName, LONGEST_NAME_ON_CARD } from '@/model/texts'
import { objectOrArray, serviceDate } from './envelope'
import type { Account, Card } from './records'
import { memberOf } from './rights'

export const cardsOf = ({ members }: World, account: Account | undefined): Card[] =>
  account ? members.cards.filter(({ owner }) => owner === account) : []

/** Some forms give the number in groups. */
export function cardByNumber({ members }: World, number: string): Card | undefined {
  const wanted = number.replaceAll(' ', '')
  return members.cards.find(card => card.number === wanted)
}

/** Whether a typed name is the one on the card. A card without a name matches none, and the field may have cut a long name. */
export const isNameOn = ({ name }: Pick<Card, 'name'>, typed: string) => name !== '' && isSameName(name, typed, LONGEST_NAME_ON_CARD)

/** Splits a list of card numbers. The app separates them by "," or ";". */
export const cardNumbers = (numbers: string) => numbers.replaceAll(' ', '').split(/[,;]/).filter(Boolean)

/** Those of the listed cards that belong to the signed-in member. */
export function ownCards(context: CallContext, numbers: string): Card[] {
  const wanted = cardNumbers(numbers)
  return cardsOf(context.world, memberOf(context)).filter(({ number }) => wanted.includes(number))
}

/** 1 active, 2 expired, 3 blocked */
export function statusOf(world: World, { blocked, expires }: Card): '1' | '2' | '3' {
  if (blocked) return '3'
  return expires < world.day() ? '2' : '1'
}

export const money = (value: number) => value.toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

export const cardDetails = (world: World, card: Card) => {
  const { FirstName, BirthDate, Gender } = card.person.MemberDetails
  return MemberDetailsItemRec({
    CardType: card.type,
    CardNumber: card.number,
    NameOnCard: card.name,
    FirstName,
    MemberSince: serviceDate(card.since),
    CardExpiry: serviceDate(card.expires),
    Spending: money(card.spending),
    Earned: money(card.earned),
    Balance: money(card.balance),
    CardStatus: statusOf(world, card),
    WithSQ: String((card.owner?.questions.size ?? 0) > 0),
    SeqNo: '1',
    DOB: BirthDate.replaceAll('/', ''),
    Gender: String(Gender),
  })
}

/** The account and its cards as JSON text. Like the real service, it has an object for one card and an array for several. */
export function accountText(world: World, account: Account, envelope: object): string {
  const cards = cardsOf(world, account).map(card => cardDetails(world, card))
  return JSON.stringify({ Email: account.email, ...envelope, MemberDetails: objectOrArray(cards) }, null, 1)
}

/** The personal data of a card's holder. */
export const memberData = (card: Card, { email, mobile }: Account): Partial<MemDatumRec> => ({
  ...card.person,
  Cardnumber: card.number,
  MemberDetails: {
    ...card.person.MemberDetails,
    CardExpiry: serviceDate(card.expires),
    Mobile: mobile,
    EmailAddress: card.person.MemberDetails.EmailAddress || email,
  },
})

/** What the catalogue needs to know about a card that redeems a perk. */
export function redeemingCard(world: World, number: string) {
  const card = cardByNumber(world, number)
  return card && { ...card, isActive: statusOf(world, card) === '1' }
}
