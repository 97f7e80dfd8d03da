/*
 * Takes a new member through the registration of a card: checks of the card number, the name and
 * the birth date, then the holder's details, the form and the security questions. UserData gives
 * out the holder's details only when hasCardProof accepts the session for that card. RegValidation
 * notes the holder once the form has passed, and RegSecQuestion hands the hashed answers to
 * registerQuestions. The remaining calls supply lists for the form and a limited delay.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { answer } from '@server/dispatch'
import { cardByNumber } from '@server/members/cards'
import { answerCountryCodes } from '@server/members/countries'
import { DONE, fromServiceDate, serviceDate } from '@server/members/envelope'
import { hasCardProof } from '@server/members/proofs'
import { hashedQuestions, questions } from '@server/members/questions'
import { registerQuestions } from '@server/members/registration'
import { accountByEmail } from '@server/members/rights'
import { checkBirthDate, checkCard, checkName, formProblem, isTemporary, noteHolder } from '@server/registration/checks'
import { cardHints } from '@server/registration/sampleCards'
import * as registration from '@/model/operations/registration'

/**
 * Sleep clamps the wish of the caller: -5 becomes 0 and 60000 becomes 10000, so no request is held
 * open longer than ten seconds.
 */
const MAX_SLEEP_MS = 10_000
/**
 * The current year counts as the first: if the world's clock is in 2024, the list runs from 2024
 * to 2033 with ids 1 to 10.
 */
const YEARS_OFFERED = 10

const months = Array.from({ length: 12 }, (_, at) => {
  const Label = new Date(2000, at).toLocaleDateString('en-US', { month: 'long' })
  return { Id: at + 1, Label, Order: at + 1, Is_Active: true }
})

export const hints = cardHints

export const answers = [
  answer(registration.RegCardVerification, ({ cardnum }, context) => ({
    Response: registration.RegExpDOBRec({ CardNumber: cardnum, ...checkCard(context, cardnum) }),
  })),
  answer(registration.RegVerification, ({ cardnum, cardname }, { world }) => ({
    Response: registration.RegVerAPIRec({ CardNumber: cardnum, CardName: cardname, ...checkName(world, cardnum, cardname) }),
  })),
  answer(registration.GetMonthsList, () => ({ Response: months })),
  answer(registration.GetYearsList, (_, { world }) => ({
    Response: Array.from({ length: YEARS_OFFERED }, (_, at) => ({ Id: at + 1, Years: Number(world.now().slice(0, 4)) + at })),
  })),
  answer(registration.RegExpDOB, ({ cardnum, dob, expdate }, context) => ({
    Response: registration.RegExpDOBRec({ CardNumber: cardnum, ...checkBirthDate(context, cardnum, dob, expdate) }),
  })),

  answer(registration.UserData, ({ CardNumberStep1 }, context) => {
    const holder = registration.TextTextTextTextDatePhoneNumberIntegerRecord
    const card = cardByNumber(context.world, CardNumberStep1)
    // The proof is tested first, and it also has to fail for an unknown number, because card.owner
    // is read right after it. A card that has an owner is registered already, so its details stay
    // hidden.
    if (!hasCardProof(context, card) || card.owner) return {}
    if (isTemporary(context.world, card)) return { Record: holder({ MobileNumber: '0', Gender: 1 }) }
    const { FirstName, LastName, MI, BirthDate, Mobile, Gender } = card.person.MemberDetails
    const Birthday = fromServiceDate(BirthDate)
    return { Record: { CardExpiry: serviceDate(card.expires), FirstName, LastName, MI, Birthday, MobileNumber: Mobile || '0', Gender } }
  }),
  answerCountryCodes(registration.RegistrationCountryCodes),
  answer(registration.RegValidation, (form, context) => {
    const problem = formProblem(context, form)
    if (problem) return { Response: { Message: problem, Error: true } }
    // This must stay behind the test above, so that only a form without problems is noted.
    noteHolder(context, form)
    // An existing account is no error at this point. The message tells of it, but Error stays
    // false.
    return {
      Response: { Message: accountByEmail(context.world, form.Email) ? 'This email address has an account already.' : '', Error: false },
    }
  }),
  answer(registration.Sleep, ({ SleepInMs }) => wait(Math.min(Math.max(SleepInMs, 0), MAX_SLEEP_MS), {})),

  answer(registration.FetchSeqQueAPI, () => ({ Response: { ...DONE, SecQuestionList: questions } })),
  answer(registration.RegSecQuestion, ({ SecQuestion, QueAnswer, Email }, context) => {
    const given = Object.values(QueAnswer)
    // Questions and answers are paired by position, so both objects must list their entries in the
    // same order. A question without an answer gets an empty one.
    const chosen = Object.values(SecQuestion).map((id, at) => ({ id, answer: given[at] ?? '' }))
    registerQuestions(context, Email, hashedQuestions(chosen))
    return {}
  }),
]
