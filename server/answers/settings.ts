/*
 * Serves the texts of the settings pages and lets signed-in members choose how they are verified
 * and which notifications they get. Changes are written straight to the member's account. The
 * replies to the two calls by email read the account afterwards, so a refused change shows the
 * value that is still in force.
 */
import type { CallContext } from '@server/dispatch'
import { answer } from '@server/dispatch'
import { DONE, refused } from '@server/members/envelope'
import type { Account } from '@server/members/records'
import { memberOf, orRefuse, signedIn } from '@server/members/rights'
import { Refusal } from '@server/refusal'
import { faqs } from '@server/settings/faqs'
import { about, privacyPolicy, terms } from '@server/settings/pages'
import {
  Func_PnotifUser,
  Func_UserNotifications,
  GetAbout,
  GetFaqs,
  GetPrivacyPolicy,
  GetTerms,
  NOTIFICATION_CODES,
  NotificationCreateorUpdate,
  SecurityPreferenceUpdate,
} from '@/model/operations/settings'

const page = (GEN_SET_ID: string, TYPE: string, CONTENT: string) => ({
  Response: { ResponseCode: 101, ResponseMessage: 'Success', ResponseData: { GEN_SET_ID, TYPE, CONTENT } },
})

/** A member must not choose a way of verifying that they cannot pass. */
function setPreference(member: Account, code: string) {
  // Option '1' needs stored security questions and option '2' a mobile number. The assignment
  // comes after every check, so a refused choice keeps the old preference.
  if (code !== '1' && code !== '2') return refused('Please choose one of the two options.')
  if (code === '1' && member.questions.size === 0) return refused('Please set up your security questions first.')
  if (code === '2' && member.mobile === '') return refused('Please add your mobile number first.')
  member.preference = code
  return DONE
}

/** Known codes only, each once, in ascending order. */
const isCodeList = (codes: string) => codes === NOTIFICATION_CODES.filter(code => codes.includes(code)).join(';')

const WRONG_CODES = 'These notification settings are not valid.'

function memberWithId(context: CallContext, id: number): Account {
  // The id is only compared with the signed-in member and never used for a search. A guest and a
  // foreign id therefore end in the same refusal.
  const member = memberOf(context)
  return orRefuse(member?.id === id ? member : undefined)
}

export const answers = [
  answer(GetAbout, () => page('1', 'ABOUT', about)),
  answer(GetPrivacyPolicy, () => page('2', 'PRIVACY', privacyPolicy)),
  // The sample data has the same terms for every kind of agreement.
  answer(GetTerms, () => page('3', 'TERMS', terms)),
  answer(GetFaqs, (_, { world }) => ({
    Response: { ResponseCode: 101, ResponseMessage: 'Success', ResponseData: faqs, DateTime: world.now() },
  })),

  answer(SecurityPreferenceUpdate, ({ email, secpref }, context) => {
    const member = signedIn(context, email)
    // The change has to run before the reply is built, since SecPreference is read from the
    // account.
    const outcome = setPreference(member, secpref)
    return { Response: { Email: member.email, SecPreference: member.preference, ...outcome } }
  }),

  answer(Func_UserNotifications, ({ UserID }, context) => ({ Notifications: memberWithId(context, UserID).notification })),
  answer(NotificationCreateorUpdate, ({ email, notifdetails }, context) => {
    const member = signedIn(context, email)
    // The list is rebuilt from the known codes and compared. If these were A, B and C, "A;C" would
    // pass, while "C;A" would be rebuilt as "A;C" and fail. An empty text passes and means no
    // codes.
    const isValid = isCodeList(notifdetails)
    if (isValid) member.notification = notifdetails
    return { Response: { Email: member.email, NotifDetails: member.notification, ...(isValid ? DONE : refused(WRONG_CODES)) } }
  }),
  answer(Func_PnotifUser, ({ Records }, context) => {
    // This stands outside the loop so that a call with no records needs a signed-in member too.
    signedIn(context)
    for (const { UserID, Notifications } of Records) {
      // Unlike NotificationCreateorUpdate, this call has no field for an outcome, so wrong codes
      // are thrown as a Refusal.
      if (!isCodeList(Notifications)) throw new Refusal('WrongInput', WRONG_CODES)
      memberWithId(context, UserID).notification = Notifications
    }
    return {}
  }),
]
