import { runInNewContext } from 'node:vm'
import { answer } from '@server/dispatch'
import { accountText, ownCards } from '@server/members/cards'
import { DONE, refused } from '@server/members/envelope'
import { memberOf, orRefuse, ownAccount } from '@server/members/rights'
import { signature } from '@server/members/secrets'
import { checkPassword, openSession, replaceSession } from '@server/members/signIn'
import { RENEWAL_MONTHS, RENEWAL_YEARS_AFTER_EXPIRY } from '@server/membership/payments'
import { Refusal } from '@server/refusal'
import { ANSWER, accounts, PASSWORD } from '@server/sample/accounts'
import { PromptMessagesRec } from '@/model/content'
import { AccountDetailAPIRec } from '@/model/memberService'
import * as member from '@/model/operations/member'
import { pushSettings } from './home'

const prompts = new Map([
  [0, 'We could not check the card. Please try again.'],
  [1, 'Please enter the card number and the name exactly as they are printed on the card.'],
  [
    2039,
    'You are trying to register a temporary TAVO. Please submit your Membership Application Form at the Customer Service Counter of The Orla Store to claim your personalized TAVO.',
  ],
  [2047, 'This card has a name on it. Please continue and enter the name as it is printed.'],
  [2048, 'This is a temporary card. Please continue and tell us about yourself.'],
])

/** A pattern from a request could run for ever, so the search has a time limit. */
function search(text: string, pattern: string, flags: string): RegExpExecArray | null {
  try {
    return runInNewContext('new RegExp(pattern, flags).exec(text)', { text, pattern, flags }, { timeout: 200 })
  } catch {
    throw new Refusal('BadPattern', 'The text could not be searched.')
  }
}

export const hints = [
  `Sample accounts, all with the password ${PASSWORD}:`,
  ...accounts.map(({ email, about }) => `  ${email.padEnd(20)} ${about}`),
  `The answer to every security question is ${ANSWER}.`,
]

export const answers = [
  // ---- Session and device

  answer(member.DoLogin, ({ Email, Password }, context) => {
    const checked = checkPassword(context.world, Email, Password, 'sessionPassword')
    if (typeof checked === 'string') throw new Refusal('SignInRefused', checked, 403)
    if (checked.passwordExpires < context.world.now()) throw new Refusal('PasswordExpired', 'Your password has expired.', 403)
    openSession(context, checked)
    return {}
  }),
  answer(member.User_Logout, (_, context) => {
    replaceSession(context)
    return {}
  }),
  answer(member.DeviceValidation, ({ DeviceId, EmailAdd }, context) => {
    if (EmailAdd === '') return { IsExist: true }
    // The app was closed between a deactivation and its sign-out.
    if (memberOf(context)?.deactivated) replaceSession(context)
    const account = memberOf(context)
    if (!account) return { IsExist: false }
    account.phone ??= { session: context.session.id, device: '' }
    if (account.phone.session === context.session.id) account.phone.device ||= DeviceId
    return { IsExist: account.phone.device === DeviceId }
  }),
  answer(member.StoredDeviceInformation, ({ email }) => ({ Response: AccountDetailAPIRec({ Email: email, ...DONE }) })),
  answer(member.GetMobileVersionNumber, () => ({ Response: AccountDetailAPIRec(DONE) })),
  answer(member.CurrentOS, (_, { session }) => ({ OperatingSystem: /iPhone|iPad|iPod/.test(session.userAgent) ? 'ios' : 'android' })),
  answer(member.GetVersion, () => ({ VersionNo: '1.0.0' })),

  // ---- Account and cards

  answer(member.AccountDetails, ({ email }, context) => {
    const account = ownAccount(context, email)
    return {
      Response: account
        ? accountText(context.world, account, DONE)
        : JSON.stringify({ Email: email, ...refused('Please sign in to this account first.') }),
    }
  }),
  answer(member.SecurityKey, (card, context) => {
    orRefuse(ownCards(context, card.CardNoParam)[0])
    return { SecurityKey_Result: signature(JSON.stringify(Object.values(card))) }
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

  // ---- Texts and figures

  answer(member.GetPromptMessages, ({ Id }) => {
    const Description = prompts.get(Id)
    return Description === undefined
      ? {}
      : { Record: { PromptMessages: PromptMessagesRec({ Id, Description, Order: Id, Is_Active: true, Code: Id }) } }
  }),
  answer(member.GetGoogleTrackingID, () => ({ TrackingID: 'UA-0000000-1' })),
  answer(member.String_Split, ({ Text, Delimiters }) => {
    // Each character of `Delimiters` is a delimiter. Empty pieces are kept.
    const pieces = [...Delimiters].reduce((texts, delimiter) => texts.flatMap(text => text.split(delimiter)), [Text])
    return { List: pieces.map(Value => ({ Text: { Value } })) }
  }),
  answer(member.String_Join, ({ List, Separator }) => ({ Text: List.map(({ Text }) => Text.Value).join(Separator) })),
  answer(member.Regex_Search, ({ Text, Pattern, IgnoreCase, MultiLine, SingleLine }) => {
    const found = search(Text, Pattern, `${IgnoreCase ? 'i' : ''}${MultiLine ? 'm' : ''}${SingleLine ? 's' : ''}`)
    return found ? { Found: true, PatternResult: found[0], FirstIndex: found.index } : {}
  }),

  // ---- Not asked for by any screen

  answer(member.Func_CreateUser, () => {
    throw new Refusal('NotAllowed', 'Accounts are made by registration.', 403)
  }),
  answer(member.Get_CSN, ({ CardNumber }, context) => ({ CSN: ownCards(context, CardNumber).length > 0 ? '1' : '' })),
  answer(member.Get_UserNotification, (_, { world, session }) => ({
    IsEmpty: !world.members.pushes.some(({ userId, id }) => userId === session.userId && id),
  })),
  answer(member.GetOneSignalAppID, () => ({ Response: pushSettings.AppID })),
]
