/*
 * Holds data only: walks through the app's screens, and a list of the screens that need no
 * sign-in. A stop names the screen that must be showing once its steps are done, and the steps of
 * the next stop go on from there. The steps are functions that get the phone, so nothing happens
 * until a test runs them in order. Names are checked against `ScreenName`, but the compiler does
 * not notice a screen that is absent from both lists, so a new screen has to be entered by hand.
 */
import { cardsToRegister } from '@server/registration/sampleCards'
import { PASSWORD } from '@server/sample/accounts'
import type { ScreenName } from '@/runtime/screens'
import { catalogueStored, local, serverAddress, tapNotification } from './harness/browser'
import {
  agree,
  answerQuestions,
  choose,
  enterCode,
  fill,
  inOrder,
  openMail,
  openTab,
  redeemCoupon,
  type Step,
  signIn,
  tap,
} from './harness/steps'

/** The table of all screens. A walk leads to each of its stops the way a person gets there. */

type Stop = readonly [ScreenName, ...Step[]]

/**
 * One journey on one phone. The title is for the reader of a test's result. A walk does not rely
 * on another one, so whatever it needs, such as a signed-in member or a stored catalogue, has to
 * come from `member` or from its own steps.
 */
interface Walk {
  readonly title: string
  /** Who is signed in when the walk starts at Home. Without it, the walk starts on a new phone. */
  readonly member?: string
  /**
   * The order matters, because each stop starts on the screen where the one before it ended.
   * Taking a stop out or moving it breaks the ones after it, unless they begin with an address. A
   * stop without steps names the screen where the walk already is, such as `OnboardScreen` at the
   * start of the guest's walk.
   */
  readonly stops: readonly Stop[]
}

/** Ana confirms operations with a security question, Ben with a code. */
const [ANA, BEN] = ['ana@example.com', 'ben@example.com']
/**
 * Used for the new account in the registration walk and as the new password in `changePassword`.
 */
const NEW_PASSWORD = 'Mango-2027'

/** For the screens that nothing opens, on purpose. */
const byAddress = (name: ScreenName): Stop => [name, ({ visit }) => visit(`/RiROZAd2/${name}`)]
/**
 * Leaves a side screen so that the next steps find the buttons of the screen before it. In the
 * walk of a first sign-in, for example, it returns from `LoginValidationStage1` to the login form,
 * where `signIn` can then try another account.
 */
const back = tap('Back')

/**
 * Several steps joined into one, for the two walks that need them. They stop where the app asks
 * for a confirmation, and which screen that is depends on the member: Ben comes to `PTOTP`, where
 * a code is asked for, and Ana to `PTSecurityQuestions`. No walk goes on to confirm, so the 10
 * points are asked for but not sent from here.
 */
const transfer = inOrder(
  fill({ 'Card number': '5888000120262021', 'Name on card': 'Ben S Cruz', 'Points to transfer': '10' }),
  tap('Transfer points'),
)
/**
 * Shared in the same way as `transfer`: it ends at `ChangePassOTP` for Ben and at
 * `ChangePassSecQuestion` for Ana. Neither walk gives the answer or the code, so the current
 * password is still the one to sign in with afterwards.
 */
const changePassword = inOrder(
  fill({ 'Current password': PASSWORD, 'New password': NEW_PASSWORD, 'New password again': NEW_PASSWORD }),
  agree,
  tap('Save changes'),
)

/**
 * A stop reads from left to right: `['AddCard', back, tap(/My cards/, 'Add Another Card')]` leaves
 * the screen before it, opens the cards, taps the button and must then show `AddCard`. A screen
 * may come twice, as `RegStep1` does, where its address starts the registration afresh for another
 * card. Steps can also act outside the page: for `EmailPreferenceLink` the clock is given 25 * 60
 * * 60 = 90,000 seconds, which is 25 hours, before the mail is opened, and these two must keep
 * that order.
 */
export const walks: readonly Walk[] = [
  {
    title: 'a guest looks around',
    stops: [
      ['OnboardScreen'],
      ['Home', tap('Skip and look around')],
      ['UnverifiedHome', tap('Skip', /^Close/, 'Account')],
      ['ContactUs', tap('Contact Us')],
      ['FAQs', back, tap('FAQs')],
      ['About', back, tap('About My TAVO')],
      byAddress('TermsAndConditions'),
      byAddress('PrivacyPolicy'),
      ['OnboardScreen', ({ visit }) => visit('/RiROZAd2/Splash')],
    ],
  },
  {
    title: 'a first sign-in',
    stops: [
      ['Login', tap('Login')],
      ['LoginValidationStage1', signIn('dan@example.com')],
      ['LoginValidationStage2', back, signIn('carla@example.com')],
      ['LoginValidationStage3', agree, tap('DONE')],
      ['LoginValidationStage4', agree, tap('Next')],
      ['LoginOTP', fill({ 'Mobile number': '9175550133' }), tap('Send code')],
      ['LoginValidationStage5', enterCode, tap('OK')],
      ['LoginValidationStage6', answerQuestions, tap('Save', 'OK')],
    ],
  },
  {
    title: 'registration',
    stops: [
      ['RegStep1', tap('Register')],
      [
        'RegStep2',
        fill({ 'Card number': cardsToRegister.withoutMobile.number }),
        tap('CONTINUE'),
        fill({ 'Name on card': 'Gil P Mendoza' }),
        tap('Next', 'OK'),
      ],
      byAddress('RegStep1'),
      [
        'RegOTP',
        fill({ 'Card number': cardsToRegister.ontoAccount.number }),
        tap('CONTINUE'),
        fill({ 'Name on card': 'Ana L Reyes' }),
        tap('Next'),
      ],
      ['RegStep3', enterCode],
      [
        'RegSecurityQuestion',
        fill({ 'Email address': ANA, Password: NEW_PASSWORD, 'Password again': NEW_PASSWORD }),
        agree,
        tap('NEXT', 'Yes'),
      ],
    ],
  },
  {
    title: 'buying a card',
    stops: [
      ['OSScreen', tap('Register', 'No card yet? Apply for one')],
      [
        'OSOneTimePassword',
        fill({ 'Last name': 'Tan', 'First name': 'Gina', 'Date of birth': '1990-01-31', 'Mobile number': '9175550177' }),
        fill({ 'Email address': 'gina@example.com' }),
        tap(/^Gender/, 'Female'),
        agree,
        tap('Pay now', 'Yes'),
      ],
      ['IPAY88', enterCode],
    ],
  },
  {
    title: 'forgotten credentials',
    stops: [
      ['ForgotEmailStep1', tap('Login', /^Forgot email/)],
      ['ForgotEmailStep2', fill({ 'Card number': '5888010020261017' }), tap('Submit', 'OK')],
      ['FCSecurityQuestion', tap(/^Security Question/)],
      ['FCOTP', back, tap(/^One Time Password/)],
      byAddress('Login'),
      ['ForgotPasswordStep1', tap('Forgot password?')],
      ['ForgotPasswordStep2', fill({ 'Email address': 'carla@example.com' }), tap('Submit', 'OK')],
      ['ResetPassword', tap(/^Reset Link/, 'OK'), openMail('ResetPassword'), tap('OK')],
    ],
  },
  {
    title: 'coupons and perks',
    member: ANA,
    stops: [
      ['Home', catalogueStored],
      ['Coupons', tap('Coupons')],
      ['Offers', tap('Offers')],
      ['CouponRedeem', openTab('Coupons'), choose('SHOW APP'), tap(/birthday cake/), redeemCoupon],
      byAddress('Home'),
      ['PerksHomepage', tap('Perks')],
      ['PerksDetails', choose('By Category'), tap(/Your second coffee is free/)],
      ['PerksTransaction', tap('REDEEM')],
      ['PerksSaved', tap('Close'), tap('SAVE')],
      [
        'PerksNearYou',
        tap('Perks'),
        choose('By Category'),
        tap(/Choose a branch|^Orla /),
        ({ page }) => page.getByRole('dialog').getByRole('button', { name: /^Orla/ }).first().click(),
      ],
      ['TavoWebInApp', phone => tapNotification(phone, `/RiROZAd2/TavoWebInApp?URL=${serverAddress()}/local/outbox`)],
    ],
  },
  {
    title: 'the stamp journey',
    member: ANA,
    stops: [
      ['StampsList', tap(/TAVO Journey/)],
      ['TavoCircle', tap('Skyline Dash Express', 'OK')],
      ['MilestoneHistory', tap('Track your journey')],
      ['JourneyTerms', back, tap('OK', 'Terms & Conditions')],
      ['ClaimedJourney', back, tap('OK', 'Claim your miles', 'Redeem', 'Done'), back, choose('Redeemed'), tap(/Express Redeemed/)],
      ['ContactUsJourney', tap('Ask about this reward')],
      ['JourneyWebInApp', back, choose('Redeemed'), tap(/Express Redeemed/, 'Enroll in Skyward Miles')],
    ],
  },
  {
    title: 'cards and points',
    member: BEN,
    stops: [
      ['CardDetails', tap('Account')],
      ['VCscreen', tap('Show card')],
      ['TransactionHistory', tap('Account', 'Points Summary')],
      ['OnlineRenewal', back, tap('Online Renewal')],
      ['AddCard', back, tap(/My cards/, 'Add Another Card')],
      ['BlockCard', back, tap('Block Lost Card')],
      ['OneTimePassword', tap(/2026 2021/, 'Block card', 'YES')],
      byAddress('CardDetails'),
      ['PTScreen', tap('Points Transfer')],
      ['PTOTP', transfer],
      byAddress('VCscreenOld'),
      byAddress('TransactionHistory_BAK'),
      byAddress('CardChanges'),
      byAddress('AccountSmsCode'),
    ],
  },
  {
    title: 'operations that a question confirms',
    member: ANA,
    stops: [
      ['PTSecurityQuestions', tap('Account', 'Points Transfer'), transfer],
      ['AccountSecurityQuestions', back, back, tap('Block Lost Card', /2026 1017/, 'Block card', 'YES')],
      byAddress('CardDetails'),
      ['ChangePassSecQuestion', tap(/^Update Account/, 'Login Details', /^Edit password/), changePassword],
    ],
  },
  {
    title: 'profile and settings',
    member: BEN,
    stops: [
      ['UpdateOptions', tap('Account', /^Update Account/)],
      ['DownloadPersonalDetails', tap('Download Personal Details')],
      ['SecurityPreferences', back, tap('Security Preferences')],
      ['AccountSocialNetwork', back, tap('Social Networks')],
      ['PromoPreference', back, tap('Promo Preferences')],
      ['Notifications', back, tap('Notifications')],
      ['UpdateProfile', back, tap('Personal Details')],
      ['DownloadPersonalDetailsOLD', tap('Download my personal details')],
      ['EmailPreference', back, tap('Edit the email address')],
      [
        'EmailPreferenceLink',
        fill({ 'Email address': 'b@example.com' }),
        tap('Confirm', 'OK'),
        () => local('clock', { seconds: 25 * 60 * 60 }),
        openMail('notification-email'),
      ],
      byAddress('UpdateProfileArticleVII'),
    ],
  },
  {
    title: 'login details',
    member: BEN,
    stops: [
      ['SecurityQuestions', tap('Account', /^Update Account/, 'Security Questions')],
      ['UpdateOptionsSQ', answerQuestions, tap('Save changes', 'OK')],
      ['LoginDetails', tap('Login Details')],
      ['ChangePassword', tap(/^Edit password/)],
      ['ChangePassOTP', changePassword],
      byAddress('LoginDetails'),
      ['ChangeEmail', tap(/^Edit email/)],
      [
        'CEMAILConfirmation',
        fill({ 'New email address': 'b@example.com', 'New email address again': 'b@example.com' }),
        agree,
        tap('Save changes'),
        openMail('CEMAILConfirmation'),
      ],
    ],
  },
]

/** The screens that open without a sign-in. */
export const forGuests: readonly ScreenName[] = [
  ...(['OnboardScreen', 'Splash', 'Home', 'UnverifiedHome', 'TavoWebInApp', 'VCscreen'] as const),
  ...(['ContactUs', 'FAQs', 'About', 'TermsAndConditions', 'PrivacyPolicy'] as const),
  ...(['Coupons', 'Offers', 'CouponRedeem', 'StampsList', 'TavoCircle', 'ClaimedJourney'] as const),
  ...(['PerksHomepage', 'PerksNearYou', 'PerksDetails', 'PerksSaved', 'PerksTransaction'] as const),
  ...(['RegStep1', 'RegStep2', 'RegStep3', 'RegOTP', 'RegSecurityQuestion', 'OSScreen', 'OSOneTimePassword', 'IPAY88'] as const),
  ...(['ForgotEmailStep1', 'ForgotEmailStep2', 'ForgotPasswordStep1', 'ForgotPasswordStep2', 'FCOTP', 'FCSecurityQuestion'] as const),
  ...(['ResetPassword', 'CEMAILConfirmation', 'UpdateOptionsSQ', 'EmailPreferenceLink'] as const),
]
