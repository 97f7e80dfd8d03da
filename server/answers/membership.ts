/*
 * Answers the calls around buying a card online: lookups for the application form, the application
 * itself and the payment. OS_Sending and a NEW OnlinePayment both pass the applicant through
 * checkApplication, which gives a Holder or a refusal message, and then call startPayment. The
 * first mails the resulting link, the second returns it as IPayURL. A RENEWAL hands startPayment a
 * card of the signed-in member in place of an applicant. The payment reference ties these calls
 * together: both look it up among the existing payments before they start another.
 */
import { randomUUID } from 'node:crypto'
import { isAddress } from '@server/credentials/loginAddress'
import { answer } from '@server/dispatch'
import { cardsOf, ownCards } from '@server/members/cards'
import { answerCountryCodes } from '@server/members/countries'
import { DONE, fromServiceDate, isBirthDate, refused } from '@server/members/envelope'
import { mail } from '@server/members/mails'
import { accountByEmail, orRefuse, signedIn } from '@server/members/rights'
import { hashSecret } from '@server/members/secrets'
import { paymentPages } from '@server/membership/paymentPage'
import { payments, renewalProblem, startPayment } from '@server/membership/payments'
import { Refusal } from '@server/refusal'
import type { Holder } from '@server/sample/accounts'
import type { World } from '@server/world'
import type { Hono } from 'hono'
import { AccountDetailAPIRec } from '@/model/memberService'
import type { Inputs } from '@/model/operation'
import * as membership from '@/model/operations/membership'

export const hints = ["Online renewal: ben@example.com's expired card and premium card are due. The payment page moves no money."]

export const routes = (app: Hono, world: () => World) => void app.route('/local/payment', paymentPages(world))

/**
 * Both dates must be written YYYY-MM-DD, because month and day are compared as text. Someone born
 * 2006-03-11 is 2024 - 2006 - 1 = 17 on 2024-03-10, since "03-10" sorts before "03-11". On the
 * birthday itself nothing is subtracted and the age is 18.
 */
function ageOf(world: World, born: string): number {
  const today = world.day()
  return Number(today.slice(0, 4)) - Number(born.slice(0, 4)) - (today.slice(5) < born.slice(5) ? 1 : 0)
}

type Application = Omit<Inputs<typeof membership.OS_Sending>, 'password' | 'hashcode'>

/** The holder of the new card, or the message that says why the application is refused. */
function checkApplication(world: World, { fname, mi, lname, dob, gender, mobile, email }: Application): Holder | string {
  const born = fromServiceDate(dob)
  // This test has to come before the age test. A malformed date would make ageOf return NaN, and
  // NaN < 18 is false, so the age test alone would let it through.
  if (!isBirthDate(world, born) || !fname.trim() || !lname.trim() || !mobile || !isAddress(email)) return 'The application is not complete.'
  if (ageOf(world, born) < 18) return 'Birthdate must be 18 years old and above.'
  // The gender numbers match the ids that GetGenders hands out, 1 for Male and 2 for Female. Any
  // code other than 'M' ends up as 2.
  return {
    firstName: fname.trim(),
    initial: mi.slice(0, 2), // as many letters as the form takes
    lastName: lname.trim(),
    born,
    gender: gender === 'M' ? 1 : 2,
    mobile,
    address: ['', '', '', '', ''],
  }
}

export const answers = [
  // ---- Application

  answerCountryCodes(membership.ApplicationCountryCodes),
  answer(membership.GetGenders, () => ({ List: ['Male', 'Female'].map((Label, at) => ({ Gender: { Id: at + 1, Label } })), Count: 2 })),
  answer(membership.Age, ({ BirthDate }, { world }) => ({ Age: String(ageOf(world, BirthDate)) })),
  answer(membership.OS_Email_Validation, ({ emailadd }, { world }) => {
    const account = accountByEmail(world, emailadd)
    if (!account) return { Response: membership.OS_Email_ValidationResponseRec(refused('No account has this address.', 'TAVOAPI-2004')) }
    // The name on the member's first card wins. The account's first name steps in only when there
    // is no card or the card has no FirstName; the last name has no such fallback and becomes
    // empty.
    const { FirstName = account.firstName, LastName = '' } = cardsOf(world, account)[0]?.person.MemberDetails ?? {}
    return { Response: { ...DONE, FirstName, LastName } }
  }),
  answer(membership.OS_Sending, (application, { world }) => {
    const { email, password, hashcode } = application
    // The password rule and checkApplication both report a problem as text, so the one type test
    // below covers both. Five characters are refused, six are enough.
    const holder = password.length < 6 ? 'Password should be greater or equal to 6 characters.' : checkApplication(world, application)
    if (typeof holder === 'string') return { Response: AccountDetailAPIRec({ Email: email, ...refused(holder) }) }
    const Response = AccountDetailAPIRec({ Email: email, ...DONE })
    // A repeated request. A second link would sell a second card.
    if (hashcode && payments(world).some(({ reference }) => reference === hashcode)) return { Response }
    const account = accountByEmail(world, email)
    // The hashcode becomes the payment reference, which is what lets the check above recognise a
    // repeated request. Without one the reference is random, and each such request starts its own
    // payment. Only the hash of the password goes into the payment.
    const link = startPayment(world, hashcode || randomUUID(), { applicant: { holder, email, password: hashSecret(password), account } })
    const text = 'Please open this link to confirm and pay for your TAVO card. If you did not apply for one, do nothing.'
    // A member is greeted by the name in their account. Otherwise anybody could write to them through the name field.
    const reader = account ?? { email, firstName: holder.firstName }
    mail(world, reader, 'Confirm your TAVO purchase', text, link)
    return { Response }
  }),

  // ---- Payment

  answer(membership.GenerateRefIdLib, () => ({ ReferenceId: randomUUID() })),
  answer(membership.OnlinePayment, (given, context) => {
    const { world } = context
    const { InEmail: email, InRefNo } = given
    const refuse = (message: string) => new Refusal('PaymentRefused', message)
    // A used reference is an error here, while OS_Sending answers a repeat as a success. The check
    // stands before the split by ProcessType, so it covers renewals and new cards alike.
    if (InRefNo === '' || payments(world).some(({ reference }) => reference === InRefNo)) throw refuse('The payment needs a new reference.')
    if (given.ProcessType === 'RENEWAL') {
      // The result is not needed. The call is there to stop a session that is not signed in with
      // this address before its cards are looked up.
      signedIn(context, email)
      const card = orRefuse(ownCards(context, given.InCardNo)[0])
      const problem = renewalProblem(world, card)
      if (problem) throw refuse(problem)
      return { IPayURL: world.address + startPayment(world, InRefNo, { card }) }
    }
    if (given.ProcessType !== 'NEW') throw refuse('This kind of payment is unknown.')
    const { InFname: fname, InMI: mi, InLname: lname, InDOB: dob, InGender: gender, InContact: mobile } = given
    const holder = checkApplication(world, { fname, mi, lname, dob, gender, mobile, email })
    if (typeof holder === 'string') throw refuse(holder)
    return { IPayURL: world.address + startPayment(world, InRefNo, { applicant: { holder, email } }) }
  }),
]
