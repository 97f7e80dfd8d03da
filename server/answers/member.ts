import { runInNewContext } from 'node:vm'
import { PromptMessagesRec } from '../../src/model/content'
import { AccountDetailAPIRec } from '../../src/model/memberService'
import * as member from '../../src/model/operations/member'
import { answer, Refusal } from '../dispatch'
import { accountText, ownCards } from '../members/cards'
import { DONE, refused } from '../members/envelope'
import { memberOf, must, ownAccount } from '../members/rights'
import { signature } from '../members/secrets'
import { checkPassword, openSession } from '../members/signIn'
import { pushSettings } from './home'

const prompts = new Map([
  [0, 'We could not check the card. Please try again.'],
  [1, 'Please enter the card number and the name exactly as they are printed on the card.'],
  [2039, 'This card must first be exchanged for a permanent one, at the Customer Service Counter of any Orla store.'],
  [2047, 'This card has a name on it. Please continue and enter the name as it is printed.'],
  [2048, 'This is a temporary card. Please continue and tell us about yourself.'],
])

/** A pattern from outside may run for ever, so it gets a limited time. */
function search(text: string, pattern: string, flags: string): RegExpExecArray | null {
  try {
    return runInNewContext('new RegExp(pattern, flags).exec(text)', { text, pattern, flags }, { timeout: 200 })
  } catch {
    throw new Refusal('BadPattern', 'The text could not be searched.')
  }
}

export const memberAnswers = [
  // ---- Session and device

  answer(member.DoLogin, ({ Email, Password }, visit) => {
    const checked = checkPassword(visit.world, Email, Password, 'sessionPassword')
    if (typeof checked === 'string') throw new Refusal('SignInRefused', checked, 403)
    if (checked.passwordExpires < visit.world.now()) throw new Refusal('PasswordExpired', 'Your password has expired.', 403)
    openSession(visit, checked)
    return {}
  }),
  answer(member.User_Logout, (_, { session }) => {
    session.userId = 0
    session.progress = {}
    return {}
  }),
  answer(member.DeviceValidation, ({ DeviceId, EmailAdd }, visit) => {
    if (EmailAdd === '') return { IsExist: true }
    const account = memberOf(visit)
    if (!account) return { IsExist: false }
    account.phone ??= { session: visit.session.id, device: '' }
    if (account.phone.session === visit.session.id) account.phone.device ||= DeviceId
    return { IsExist: account.phone.device === DeviceId }
  }),
  answer(member.StoredDeviceInformation, ({ email }) => ({ Response: AccountDetailAPIRec({ Email: email, ...DONE }) })),
  answer(member.GetMobileVersionNumber, () => ({ Response: AccountDetailAPIRec(DONE) })),
  answer(member.CurrentOS, (_, { session }) => ({ OperatingSystem: /iPhone|iPad|iPod/.test(session.userAgent) ? 'ios' : 'android' })),
  answer(member.GetVersion, () => ({ VersionNo: '1.0.0' })),

  // ---- Account and cards

  answer(member.AccountDetails, ({ email }, visit) => {
    const account = ownAccount(visit, email)
    return {
      Response: account
        ? accountText(visit.world, account, DONE)
        : JSON.stringify({ Email: email, ...refused('Please sign in to this account first.') }),
    }
  }),
  answer(member.SecurityKey, (card, visit) => {
    must(ownCards(visit, card.CardNoParam)[0])
    return { SecurityKey_Result: signature(JSON.stringify(Object.values(card))) }
  }),
  answer(member.GetRedeemedCardsByCardnum, ({ Request: { Cardnumbers, PromoId } }, visit) => ({
    Response: {
      ResponseCode: '101',
      ResponseMessage: '',
      ResponseData: ownCards(visit, Cardnumbers)
        .filter(({ promos }) => promos.has(PromoId))
        .map(({ number }) => ({ Cardnumber: number, Token: '' })),
    },
  })),
  answer(member.NearlyExpiring, () => ({ OutMonth: 3 })),
  answer(member.ExpiredForThreeYrs, () => ({ OutParam: 3 })),

  // ---- Texts and figures

  answer(member.GetPromptMessages, ({ Id }) => {
    const Description = prompts.get(Id)
    return Description === undefined
      ? {}
      : { Record: { PromptMessages: PromptMessagesRec({ Id, Description, Order: Id, Is_Active: true, Code: Id }) } }
  }),
  answer(member.GetGoogleTrackingID, () => ({ TrackingID: 'UA-0000000-1' })),
  answer(member.String_Join, ({ List, Separator }) => ({ Text: List.map(({ Text }) => Text.Value).join(Separator) })),
  answer(member.Regex_Search, ({ Text, Pattern, IgnoreCase, MultiLine, SingleLine }) => {
    const found = search(Text, Pattern, `${IgnoreCase ? 'i' : ''}${MultiLine ? 'm' : ''}${SingleLine ? 's' : ''}`)
    return found ? { Found: true, PatternResult: found[0], FirstIndex: found.index } : {}
  }),

  // ---- Not asked for by any screen

  answer(member.Func_CreateUser, () => {
    throw new Refusal('NotAllowed', 'Accounts are made by registration.', 403)
  }),
  answer(member.Get_CSN, ({ CardNumber }, visit) => ({ CSN: ownCards(visit, CardNumber).length > 0 ? '1' : '' })),
  answer(member.Get_UserNotification, (_, { world, session }) => ({
    IsEmpty: !world.members.pushes.some(({ userId, id }) => userId === session.userId && id),
  })),
  answer(member.GetOneSignalAppID, () => ({ Response: pushSettings.AppID })),
]
