/*
 * Checks the steps of registering a card: which kind it is, whether the caller knows its holder,
 * and whether the form can be accepted. checkCard grants the session a proof for a temporary card,
 * and checkBirthDate does so for a personalised one; formProblem insists on such a proof before it
 * looks at anything else. For a temporary card, noteHolder then stores the entered person beside
 * the proof, to wait for activation.
 */
import { isAddress } from '@server/credentials/loginAddress'
import type { CallContext } from '@server/dispatch'
import { mayGuess, TOO_MANY_GUESSES } from '@server/members/blocking'
import { cardByNumber, isNameOn } from '@server/members/cards'
import { printedName } from '@server/members/create'
import { DONE, isBirthDate, refused, serviceDate } from '@server/members/envelope'
import { cardNotConfirmed, grantCardProof, hasCardProof } from '@server/members/proofs'
import type { Card } from '@server/members/records'
import { passwordProblem } from '@server/members/secrets'
import type { World } from '@server/world'
import type { Inputs } from '@/model/operation'
import { ALREADY_REGISTERED, type RegValidation } from '@/model/operations/registration'
import { namelessCards } from './sampleCards'

const BLOCKED = 'This card is blocked. Please ask at the Customer Service Counter of any Orla store.'
const REGISTERED = 'This card is already registered. Please sign in to its account.'

/**
 * The lookup goes by the card object itself, not by its number, so it takes a card of this world
 * and not a copy.
 */
export const isTemporary = (world: World, card: Card) => namelessCards(world).get(card) === 'temporary'

/** `MM-yyyy` */
const expiryOf = ({ expires }: Card) => `${expires.slice(5, 7)}-${expires.slice(0, 4)}`

/** Says what kind of card it is. A temporary card has no holder yet, so its number is its proof. */
export function checkCard(context: CallContext, cardnum: string) {
  const card = cardByNumber(context.world, cardnum)
  // Unknown, registered and blocked cards get one and the same answer, so it does not tell which
  // of these applies.
  if (!card || card.owner || card.blocked) return refused('Please enter the name on the card.')
  const kind = namelessCards(context.world).get(card)
  if (!kind) return refused('This is a personalised card.', 'TAVOAPI-2047')
  if (kind === 'to exchange') return refused('This card must be exchanged.', 'TAVOAPI-2039')
  // The answer below is a refusal in form only: its code tells the kind of card, and the proof
  // granted here lets formProblem pass later.
  grantCardProof(context, card)
  return refused('This is a temporary card.', 'TAVOAPI-2048')
}

export function checkName(world: World, cardnum: string, cardname: string) {
  const card = cardByNumber(world, cardnum)
  const right = card !== undefined && isNameOn(card, cardname)
  // Comes before the answers and is told of right attempts as well as wrong ones, so even the
  // right name is refused once the limit is reached. Whether a card is registered or blocked is
  // said only to someone who knows the name.
  if (!mayGuess(world, `name on ${card?.number ?? cardnum}`, right)) return refused(TOO_MANY_GUESSES)
  if (!right) return refused('There is no card with this number and name. Please check both and try again.')
  if (card.owner) return refused(REGISTERED, ALREADY_REGISTERED)
  return card.blocked ? refused(BLOCKED) : { ...DONE, Mobile: card.person.MemberDetails.Mobile }
}

export function checkBirthDate(context: CallContext, cardnum: string, dob: string, expdate: string) {
  const { world } = context
  const card = cardByNumber(world, cardnum)
  // A card without a name has no holder whose birth date could confirm it, so it is excluded here.
  const isFree = card !== undefined && !card.owner && !card.blocked && card.name !== ''
  // Both sides need the same form: 1995-09-05 is compared as 1995/09/05, and a card that expires
  // on 2027-03-31 expects 03-2027.
  const right = isFree && card.person.MemberDetails.BirthDate === dob.replaceAll('-', '/') && expiryOf(card) === expdate
  if (!mayGuess(world, `birth date for ${card?.number ?? cardnum}`, right)) return refused(TOO_MANY_GUESSES)
  if (!right) return refused('The birth date and the expiry do not match this card. Please try again.')
  grantCardProof(context, card)
  return DONE
}

type Form = Inputs<typeof RegValidation>

function holderProblem(world: World, card: Card, form: Form): string {
  if (!form.FirstName.trim() || !form.LastName.trim()) return 'Please enter your first and last name.'
  if (!isBirthDate(world, form.Bday)) return 'Please enter a valid birth date.'
  return form.CardExpiryVar === expiryOf(card) ? '' : 'The valid-until date does not match this card.'
}

/** What is wrong with the registration form, or the empty text. */
export function formProblem(context: CallContext, form: Form): string {
  const { world } = context
  const card = cardByNumber(world, form.CardNumber)
  if (!hasCardProof(context, card)) return cardNotConfirmed().message
  if (card.owner) return REGISTERED
  if (!isAddress(form.Email)) return 'Invalid email address.'
  // Only a temporary card takes its holder from the form, so the names and dates are not checked
  // for other cards.
  return passwordProblem(form.Password) || (isTemporary(world, card) ? holderProblem(world, card, form) : '')
}

/** Keeps the holder of a temporary card in the session. The card gets the data when the registration is activated. */
export function noteHolder({ world, session }: CallContext, form: Form): void {
  const proven = session.state.card
  const card = cardByNumber(world, form.CardNumber)
  // For a personalised card there is nothing to keep, because its holder is already on record.
  if (!proven || !card || !isTemporary(world, card)) return
  const [FirstName = '', MI = '', LastName = ''] = [form.FirstName, form.MI, form.LastName].map(name => name.trim())
  const details = { FirstName, MI, LastName, BirthDate: serviceDate(form.Bday), Gender: Number(form.Gender) || 0 }
  // Builds a new person around the entered details, so the card itself stays unchanged if the
  // registration is never completed.
  proven.holder = {
    name: printedName(FirstName, MI, LastName),
    person: { ...card.person, MemberDetails: { ...card.person.MemberDetails, ...details } },
  }
}
