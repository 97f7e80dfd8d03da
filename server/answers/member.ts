/*
 * Signs members in and out, checks the phone they use, and reports on their accounts and cards.
 * DoLogin opens the session that the later calls rely on through memberOf, ownAccount and
 * ownCards. Most facts about the app and device are fixed replies that need no session.
 */
import { answer } from '@server/dispatch'
import { accountText, cardDetails, ownCards } from '@server/members/cards'
import { signature } from '@server/members/encryption'
import { DONE, refused } from '@server/members/envelope'
import { memberOf, orRefuse, ownAccount, SIGN_IN_FIRST, sameEmail } from '@server/members/rights'
import { checkPassword, openSession, replaceSession } from '@server/members/signIn'
import { RENEWAL_MONTHS, RENEWAL_YEARS_AFTER_EXPIRY } from '@server/membership/payments'
import { Refusal } from '@server/refusal'
import { ANSWER, accounts, PASSWORD } from '@server/sample/accounts'
import { AccountDetailAPIRec } from '@/model/memberService'
import * as member from '@/model/operations/member'
import { pushSettings } from './home'

/**
 * The addresses are padded to 20 characters so that the descriptions line up in a column.
 */
export const hints = [
  `Sample accounts, all with the password ${PASSWORD}:`,
  ...accounts.map(({ email, about }) => `  ${email.padEnd(20)} ${about}`),
  `The answer to every security question is ${ANSWER}.`,
]

export const answers = [
  // ---- Session and device

  answer(member.DoLogin, ({ Email, Password }, context) => {
    // Returns either the account or a text with the reason for the refusal, so the type of the
    // result decides what happens next.
    const checked = checkPassword(context.world, Email, Password, 'sessionPassword')
    if (typeof checked === 'string') throw new Refusal('SignInRefused', checked, 403)
    // Comes after the password check, so only someone who knows the password learns that it has
    // expired.
    if (checked.passwordExpires < context.world.now()) throw new Refusal('PasswordExpired', 'Your password has expired.', 403)
    // The session is opened last, when nothing can refuse the sign-in any more.
    openSession(context, checked)
    return {}
  }),
  answer(member.User_Logout, (_, context) => {
    replaceSession(context)
    return {}
  }),
  answer(member.DeviceValidation, ({ DeviceId, EmailAdd }, context) => {
    // Without an address there is nothing to compare, so the device counts as known and the
    // session is left alone.
    if (EmailAdd === '') return { IsExist: true }
    // The app was closed between a deactivation and its sign-out.
    if (memberOf(context)?.deactivated) replaceSession(context)
    // The member is asked for again, because the session may just have been replaced. A
    // deactivated member is then gone, and so is the phone.
    const phone = memberOf(context)?.phone
    // Both the device and the address must match the stored phone, so a new device or another
    // member's address gives false.
    return { IsExist: phone?.device === DeviceId && sameEmail(phone.email, EmailAdd) }
  }),
  answer(member.StoredDeviceInformation, ({ email }) => ({ Response: AccountDetailAPIRec({ Email: email, ...DONE }) })),
  answer(member.GetMobileVersionNumber, () => ({ Response: AccountDetailAPIRec(DONE) })),
  answer(member.CurrentOS, (_, { session }) => ({ OperatingSystem: /iPhone|iPad|iPod/.test(session.userAgent) ? 'ios' : 'android' })),
  answer(member.GetVersion, () => ({ VersionNo: '1.0.0' })),

  // ---- Account and cards

  answer(member.AccountDetails, ({ email }, context) => {
    // May be undefined, and unlike the calls that use orRefuse, this one then still replies
    // normally: with a JSON text that contains the refusal.
    const account = ownAccount(context, email)
    return {
      Response: account ? accountText(context.world, account, DONE) : JSON.stringify({ Email: email, ...refused(SIGN_IN_FIRST) }),
    }
  }),
  answer(member.SecurityKey, ({ CardNoParam }, context) => {
    // Only the first matching card is used, and a card of someone else is refused.
    const card = orRefuse(ownCards(context, CardNoParam)[0])
    if (card.blocked) throw new Refusal('CardBlocked', 'This card is blocked.', 403)
    // The stored data is signed, because a request could name any holder and card type.
    const { CardNumber, NameOnCard, CardExpiry, SeqNo, DOB, Gender, CardType } = cardDetails(context.world, card)
    // The order of the fields and the separator are part of what is signed, so changing either
    // gives another signature for the same card.
    return { SecurityKey_Result: signature([CardNumber, NameOnCard, CardExpiry, SeqNo, DOB, Gender, CardType].join('|')) }
  }),
  answer(member.GetRedeemedCardsByCardnum, ({ Request: { Cardnumbers, PromoId } }, context) => ({
    Response: {
      ResponseCode: '101',
      ResponseMessage: '',
      ResponseData: ownCards(context, Cardnumbers)
        .filter(({ promos }) => promos.has(PromoId))
        .map(({ number }) => ({ Cardnumber: number, Token: '' })),
    },
  })),
  answer(member.NearlyExpiring, () => ({ OutMonth: RENEWAL_MONTHS })),
  answer(member.ExpiredForThreeYrs, () => ({ OutParam: RENEWAL_YEARS_AFTER_EXPIRY })),

  // ---- Analytics

  answer(member.GetGoogleTrackingID, () => ({ TrackingID: 'UA-0000000-1' })),
  // ---- Not asked for by any screen

  answer(member.Func_CreateUser, () => {
    // Refuses in every case, so that no account can be made without going through registration.
    throw new Refusal('NotAllowed', 'Accounts are made by registration.', 403)
  }),
  answer(member.Get_CSN, ({ CardNumber }, context) => ({ CSN: ownCards(context, CardNumber).length > 0 ? '1' : '' })),
  answer(member.Get_UserNotification, (_, { world, session }) => ({
    IsEmpty: !world.members.pushes.some(({ userId, id }) => userId === session.userId && id),
  })),
  answer(member.GetOneSignalAppID, () => ({ Response: pushSettings.AppID })),
]
