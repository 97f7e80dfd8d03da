/*
 * Provides sample cards for trying out registration, together with the hints that describe them.
 * Some are new here and enter the world when namelessCards is first used in it; the others come
 * from the free cards of the sample accounts. The hints are built from the same objects, so
 * numbers and holders in them cannot differ from the cards.
 */
import { addCard } from '@server/members/create'
import { serviceDate } from '@server/members/envelope'
import { accounts, freeCards, type Holder, type SampleCard } from '@server/sample/accounts'
import { journeyState } from '@server/world'

const gil: Holder = {
  firstName: 'Gil',
  initial: 'P',
  lastName: 'Mendoza',
  born: '1969-03-21',
  gender: 1,
  mobile: '',
  address: ['14 Lacson Street', 'Mandalagan', 'Bacolod', 'Negros Occidental', '6100'],
}
const lea: Holder = {
  firstName: 'Lea',
  initial: 'D',
  lastName: 'Ramos',
  born: '1987-06-14',
  gender: 2,
  mobile: '+971501234567',
  address: ['', '', '', '', ''],
}
/**
 * Stands in as the holder where a card has none, because addCard is given a holder for each card.
 */
const nobody: Holder = { firstName: '', initial: '', lastName: '', born: '', gender: 1, mobile: '', address: ['', '', '', '', ''] }

const newCard = (number: string, expires: number): SampleCard => ({
  number,
  type: '1',
  since: -3,
  expires,
  earned: 12,
  balance: 12,
  spending: 240,
})

/** A card for each way to register. */
export const cardsToRegister = {
  byCode: freeCards[2],
  withoutMobile: { ...newCard('5888010020269100', 900), holder: gil },
  fromAbroad: { ...newCard('5888010020269134', 700), holder: lea },
  ontoAccount: freeCards[0],
  temporary: newCard('5888010020269118', 360),
  toExchange: newCard('5888010020269126', 60),
}

/** The cards that have no name on them. Creating this state adds the sample cards. */
export const namelessCards = journeyState(world => {
  const { withoutMobile, fromAbroad, temporary, toExchange } = cardsToRegister
  // These two have a holder, so they join the world but not the map.
  for (const card of [withoutMobile, fromAbroad]) addCard(world, world.members, card, card.holder)
  const add = (card: SampleCard) => addCard(world, world.members, card, nobody)
  // The keys are the very objects that addCard returns, which is what allows a lookup by card.
  return new Map([
    [add(temporary), 'temporary'],
    [add(toExchange), 'to exchange'],
  ] as const)
})

function describe({ number, expires, holder }: SampleCard & { holder?: Holder }, about: string): string {
  const expiry = new Date()
  // setDate carries surplus days over into later months and years, so 900 days need no further
  // arithmetic.
  expiry.setDate(expiry.getDate() + expires)
  const until = `valid until ${expiry.toLocaleDateString('en-US', { month: '2-digit', year: 'numeric' })}`
  const person = holder ? `${holder.firstName} ${holder.initial} ${holder.lastName}, born ${serviceDate(holder.born)}, ` : ''
  return `  ${number.padEnd(20)} ${about}: ${person}${until}`
}

/**
 * Built once when the module loads, so the expiry dates count from that day.
 */
export const cardHints = [
  'Cards to register with:',
  describe(cardsToRegister.byCode, 'by code, or by birth date and expiry'),
  describe(cardsToRegister.withoutMobile, 'no mobile number on record'),
  describe(cardsToRegister.fromAbroad, 'mobile number in the Emirates'),
  describe(cardsToRegister.ontoAccount, `onto the account ${accounts[0].email}`),
  describe(cardsToRegister.temporary, 'temporary'),
  describe(cardsToRegister.toExchange, 'must be exchanged first'),
]
