// @vitest-environment happy-dom

import { accounts } from '@server/sample/accounts'
import { beforeEach, expect, test, vi } from 'vitest'
import { screens } from '@/flows/screens'
import { DONE } from '@/model/memberService'
import { Sync_Coupons } from '@/sync/coupons'
import { type LocalServer, newPhone, signInAs } from './harness/phone'
import { goTo, perform, selectTab, shown, startApp, tap, type } from './harness/screen'

/** Answers that the real server may give and the local one does not, and what the member sees then. */

interface Case {
  /** The next outputs of these operations. */
  answers?: Record<string, object>
  /** The signed-in member opens this screen, and does this there. */
  screen: string
  inputs?: object
  act?: () => Promise<void>
  sees: string
  /** What `sees` is compared with, where it is not the text on the screen. */
  look?: () => string
}

const [ana] = accounts

/**
 * Renewed before each test, so that prepared answers and lost requests do not reach the next case.
 * The table below uses it only inside functions, which run after this has been set.
 */
let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
})

/** A transfer to Ben's card, which the check finds under another name than the member types. */
const transfer = (ResponseDestName: string, typedName: string, sees: string): Case => ({
  answers: { PointsTransferChecker: { ResponseCode: DONE, ResponseDestName } },
  screen: 'PTScreen',
  // Card and points stay the same, so the outcome depends on how the typed name compares with
  // `ResponseDestName`, and on the answers a case replaces.
  async act() {
    await type('Card number', '5888010020262015')
    await type('Name on card', typedName)
    await type('Points to transfer', '100')
    await tap('Transfer points')
  },
  sees,
})

/**
 * The dialog is awaited through its dynamic import. Closing it with an address makes that address
 * its return value, which stands for the account the member chose.
 */
const withGoogle = async () => {
  await tap('Login with Google')
  await vi.dynamicImportSettled()
  await perform(() => document.querySelector('dialog')?.close('ben@example.com'))
  await goTo('CardDetails')
}

/**
 * The address goes into both fields, as the form asks for it twice, and the box is ticked before
 * saving. The visit to Home has to come before the card page: only a session that survived the
 * check there still shows the balance.
 */
async function changeAddress() {
  for (const label of ['New email address', 'New email address again']) await type(label, 'new@example.com')
  await perform(() => document.querySelector<HTMLElement>('[type=checkbox]')?.click())
  for (const button of ['Save changes', 'OK']) await tap(button)
  // Home asks the server whether this phone still holds the session.
  await goTo('Home')
  await goTo('CardDetails')
}

/**
 * `Response` is itself a JSON text inside the outputs, hence the `stringify`. The two cases that
 * use it differ in the tab they look at: having no purchases must not hide the transfers.
 */
const noPurchases = { Response: JSON.stringify({ MessageCode: 'TAVOAPI-0005', MessageText: 'You have no purchases yet.' }) }

/**
 * A function rather than a list, because opening the screen again replaces the elements.
 */
const switches = () => [...document.querySelectorAll<HTMLElement & { checked: boolean }>('ion-toggle')]

/**
 * Each key becomes the title of its test, and each entry is run by the one test at the end.
 */
const cases: Record<string, Case> = {
  'the server knows no phone that was not sent to it, after a sign-in with Google': {
    screen: 'Login',
    act: withGoogle,
    sees: 'POINTS BALANCE',
  },
  'the server knows no phone that was not sent to it, after a change of address': {
    screen: 'ChangeEmail',
    act: changeAddress,
    sees: 'POINTS BALANCE',
  },
  'the phone is not recorded at a sign-in with Google': {
    screen: 'Login',
    // Both the failure and the validation answer have to be in place before the sign-in begins,
    // since the sign-in makes these calls itself.
    async act() {
      await phone.failCall('DeviceSession')
      await phone.local('answers', { operation: 'DeviceValidation', outputs: { IsExist: true }, times: 9 })
      await withGoogle()
    },
    sees: 'POINTS BALANCE',
  },
  'a mail is sent without a code': {
    answers: { UpdateEmailPreferSendEmail: {} },
    screen: 'EmailPreference',
    inputs: { InRegisteredEmail: ana.email },
    // The prepared output is an empty object, so there is no code to read, and the member must
    // still see the success text.
    act: () => type('Email address', 'new@example.com').then(() => tap('Confirm')),
    sees: 'We have sent a link to new@example.com.',
  },
  'a preference is saved without a code': {
    answers: { SecurityPreferenceCreate: {} },
    screen: 'PromoPreference',
    act: () => tap('Next'),
    sees: 'Your promo preferences are saved.',
  },
  'the claims of all members are listed': {
    answers: {
      ClaimCoupon: { Response: { ResponseCode: '104' } },
      Func_GetClaimedCoupons: { ClaimedCoupons: [{ COUPON_ID: '1', USER_ID: 1002 }] },
    },
    screen: 'CouponRedeem',
    inputs: { CouponId: 1 },
    // The listed claim is for this coupon but belongs to another member, so it must not stop the
    // submission. The refusal with code 104 then shows that the claim was really sent.
    act: () => type('PLEASE ENTER THE TRANSACTION AMOUNT', '1.00').then(() => tap('SUBMIT')),
    sees: 'less than the required amount',
  },
  'a card is found without a name': transfer('', 'Ben S Cruz', 'Your answer'),
  'a card is found under a short name': transfer('Cruz, Ben', 'BEN S CRUZ', 'Your answer'),
  'a card is found under a longer name than was typed': transfer('BEN S CRUZ', 'Ben', 'This is not the name on that card.'),
  'a refusal has no text': {
    ...transfer('', 'Ben S Cruz', 'This could not be done. Please try again later.'),
    answers: { SecurityQuestionRandom: {}, OTPGen: {} },
  },
  'the first pictures come with another code': {
    answers: { GET_COUPON_MAIN_IMG: { Response: { ResponseCode: 200, ResponseData: [{ CouponId: 10_001, ImageBinary: 'AQI=' }] } } },
    screen: 'CouponRedeem',
    inputs: { CouponId: 10_023 },
    // The sync runs while the coupon screen is already open, so the picture has to appear there
    // without another visit.
    act: () => perform(Sync_Coupons),
    sees: '1 picture',
    // A picture has no text that `shown` could find, so the images are counted: one image gives '1
    // picture'.
    look: () => `${document.querySelectorAll('img').length} picture`,
  },
  'a card without purchases has a code and a text of its own': {
    answers: { TransactionHistory: noPurchases },
    screen: 'TransactionHistory',
    sees: 'You have no purchases yet.',
  },
  'a card without purchases may have transfers': {
    answers: { TransactionHistory: noPurchases },
    screen: 'TransactionHistory',
    act: () => selectTab(3),
    sees: 'Transferred to',
  },
  'the notifications are recorded twice, and only one record has changed': {
    screen: 'Notifications',
    // The order matters. The request is lost first, so the server never learns that the second
    // switch was turned off. Its next answer then still lists 02, and leaving and reopening the
    // screen brings both records together. The phone's change must win, which gives 'on off on
    // on'.
    async act() {
      phone.loseRequest('Func_PnotifUser')
      // The event is dispatched by hand with the `checked` detail that an Ionic toggle sends.
      await perform(() => switches()[1]?.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: false } })))
      await phone.local('answers', { operation: 'Func_UserNotifications', outputs: { Notifications: '01;02;03;04' } })
      for (const next of ['Home', 'Notifications']) await goTo(next)
    },
    sees: 'on off on on',
    look: () =>
      switches()
        .map(({ checked }) => (checked ? 'on' : 'off'))
        .join(' '),
  },
}

// The answers are prepared after the app has started, so that calls made during the start do not
// use them up, and before the screen opens, because it may fetch at once. `sees` only has to be
// part of what `look` returns.
test.each(Object.entries(cases))('%s', async (_, { answers = {}, screen, inputs, act, sees, look = shown }) => {
  // Cases that begin at the sign-in need a guest, so they skip this step.
  if (screen !== 'Login') await signInAs(ana.email)
  await startApp('Home', screens)
  for (const [operation, outputs] of Object.entries(answers)) await phone.local('answers', { operation, outputs })
  await goTo(screen, inputs)
  await act?.()
  expect(look()).toContain(sees)
})
