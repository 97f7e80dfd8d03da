import type { CallContext } from '@server/dispatch'
import { mayGuess, TOO_MANY_GUESSES } from '@server/members/blocking'
import { cardByNumber, isNameOn } from '@server/members/cards'
import { DONE, refused } from '@server/members/envelope'
import { grantCardProof } from '@server/members/proofs'
import { signedIn } from '@server/members/rights'

/** Checks a card that a member wants to add. Number and name are printed on it, so only the birth date proves that it is theirs. */
export function checkCardToAdd(context: CallContext, cardnum: string, cardname: string, dob: string) {
  const { world } = context
  const card = cardByNumber(world, cardnum)
  if (card?.owner === signedIn(context)) return refused('This card is in your account already.')
  const right = card !== undefined && isNameOn(card, cardname) && card.person.MemberDetails.BirthDate === dob
  // The registration asks for the same date. Both share one count of wrong tries.
  if (!mayGuess(world, `birth date for ${card?.number ?? cardnum}`, right)) return refused(TOO_MANY_GUESSES)
  // One sentence for all three, so that nobody can guess them one by one.
  if (!right) return refused('The card number, name and birth date do not match our records. Please check them and try again.')
  if (card.owner) return refused('This card already belongs to an account.')
  if (card.blocked) return refused('This card is blocked.')
  grantCardProof(context, card)
  return DONE
}
