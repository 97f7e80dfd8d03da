/*
 * Applies a member's changes of personal data to a set of cards and keeps the list of requests. A
 * change arrives as parallel texts divided by semicolons; changePersonalData pairs them up,
 * problemWith checks the pairs against all the cards, and only then are values written and a
 * request recorded for each card. The list belongs to the world, and problemWith reads it back, so
 * a pending request holds up later changes of the same field.
 */
import { cardsOf } from '@server/members/cards'
import { fromServiceDate, isBirthDate } from '@server/members/envelope'
import type { Account, Card, Person } from '@server/members/records'
import { accountByEmail, sameEmail } from '@server/members/rights'
import type { World } from '@server/world'
import { journeyState } from '@server/world'
import type { RequestDetailsRec } from '@/model/operations/profile'
import { PENDING } from '@/model/operations/profile'

/**
 * Pairs each part of a person with the keys of that same part, so an entry of PLACES that names a
 * field of another part does not compile.
 */
type Place = { [Part in keyof Person]: readonly [Part, keyof Person[Part]] }[keyof Person]

/** The fields that a request may name, and where each is stored. Only a service counter changes the others. */
const PLACES: Readonly<Record<string, Place>> = {
  Mobile: ['MemberDetails', 'Mobile'],
  Gender: ['MemberDetails', 'Gender'],
  CivilStatus: ['MemberInfo', 'CivilStatus'],
  LandLine: ['MemberDetails', 'LandLine'],
  Citizenship: ['MemberDetails', 'Citizenship'],
  Country: ['MailingAddress', 'Country'],
  Province: ['MailingAddress', 'Address4'],
  Municipality: ['MailingAddress', 'Address3'],
  StreetName: ['MailingAddress', 'Address1'],
  Barangay: ['MailingAddress', 'Address2'],
  ZipCode: ['MailingAddress', 'Zip'],
  HomeOwnership: ['MemberInfo', 'HomeOwnership'],
  CarOwnership: ['MemberInfo', 'CarOwnership'],
  MotherFirstName: ['MemberInfo', 'MOFirstName'],
  MotherMiddleInitial: ['MemberInfo', 'MOMiddleInitial'],
  MotherLastName: ['MemberInfo', 'MOLastName'],
  DOB: ['MemberDetails', 'BirthDate'],
  EmailNotification: ['MemberDetails', 'EmailAddress'],
}

/** All requests to change personal data. The app's own are applied at once; the sample one was made at a counter and still waits. */
export const changeRequests = journeyState((world): RequestDetailsRec[] =>
  cardsOf(world, accountByEmail(world, 'ben@example.com'))
    .slice(0, 1)
    .map(({ number }) => ({ CardNumber: number, Fields: 'Gender', Previous: '2', New: '1', Status: PENDING, DateTime: world.now(-2) })),
)

type Change = Pick<RequestDetailsRec, 'Fields' | 'Previous' | 'New'>

function problemWith(world: World, member: Account, cards: readonly Card[], values: ReadonlyMap<string, string>): string {
  const isOpen = (card: Card) => card.person.MemberInfo.WithDOBUpd === '0' && card.type !== '3'
  // The test every is true for an empty list, so having no cards needs a test of its own.
  // Object.hasOwn keeps out names that objects inherit, such as constructor.
  if (cards.length === 0 || !cards.every(isOpen) || ![...values.keys()].every(field => Object.hasOwn(PLACES, field)))
    return 'These details can only be changed at a Customer Service Counter.'
  const pending = changeRequests(world).filter(
    ({ Status, CardNumber }) => Status === PENDING && cards.some(card => card.number === CardNumber),
  )
  // One shared field refuses the whole change: while Gender is pending, Mobile;Gender is refused,
  // but Mobile alone passes.
  if (pending.some(({ Fields }) => Fields.split(';').some(field => values.has(field))))
    return 'We are still processing an earlier change of these details. Please try again later.'
  const born = values.get('DOB')
  if (born !== undefined && !isBirthDate(world, fromServiceDate(born))) return 'Please enter a valid date of birth.'
  // Any other address must be confirmed by a mailed link.
  const address = values.get('EmailNotification')
  // An empty text stands for an address that the account does not have, and must not count as a
  // match.
  if (address !== undefined && ![member.email, member.facebook, member.google].some(own => own !== '' && sameEmail(own, address)))
    return 'This email address does not belong to your account.'
  return ''
}

/**
 * Gives a value the form in which cards store it: 1984-11-03 becomes 1984/11/03, and a gender that
 * is not a number becomes 0.
 */
function storedValue(field: string, text: string): string | number {
  if (field === 'Gender') return Number(text) || 0
  return field === 'DOB' ? text.replaceAll('-', '/') : text
}

/** Changes the personal data of all the cards, or of none. Returns the reason if that is not possible, otherwise the empty text. */
export function changePersonalData(world: World, member: Account, cards: readonly Card[], change: Change): string {
  const [fields, texts] = [change.Fields.split(';'), change.New.split(';')]
  // A semicolon inside a value also ends up here, because it makes one text too many.
  if (fields.length !== texts.length) return 'The request could not be read.'
  const values = new Map(fields.map((field, at) => [field, texts[at] ?? '']))
  const problem = problemWith(world, member, cards, values)
  if (problem) return problem
  for (const card of cards) {
    for (const [field, text] of values) {
      const [part, name] = PLACES[field] as Place
      card.person = { ...card.person, [part]: { ...card.person[part], [name]: storedValue(field, text) } }
    }
    changeRequests(world).push({ ...change, CardNumber: card.number, Status: 'Completed', DateTime: world.now() })
  }
  // An empty number leaves the account's own as it was, although the cards do take the empty text.
  member.mobile = values.get('Mobile') || member.mobile
  return ''
}
