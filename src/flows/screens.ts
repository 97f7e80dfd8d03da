import { boolean, email, integer, longInteger, phoneNumber, text } from '../model/fields'
import type { AnyPart } from '../runtime/life'
import type { ScreenEntry } from '../runtime/navigation'
import type { TavoWebInApp } from './common/TavoWebInApp'
import type { Home } from './home/Home'
import type { UnverifiedHome } from './home/UnverifiedHome'
import type { Login } from './signin/Login'
import type { LoginOTP } from './signin/LoginOTP'
import type { LoginValidationStage1 } from './signin/LoginValidationStage1'
import type { LoginValidationStage2 } from './signin/LoginValidationStage2'
import type { LoginValidationStage3 } from './signin/LoginValidationStage3'
import type { LoginValidationStage4 } from './signin/LoginValidationStage4'
import type { LoginValidationStage5 } from './signin/LoginValidationStage5'
import type { LoginValidationStage6 } from './signin/LoginValidationStage6'
import type { OnboardScreen } from './signin/OnboardScreen'
import { soon } from './soon'
import type * as verify from './verify/steps'

const screen = <C extends AnyPart>(load: ScreenEntry['load']): ScreenEntry<C> => ({ load })

/** The steps that confirm an operation differ in little, and are loaded together. */
const step = <N extends keyof typeof verify>(name: N): ScreenEntry<(typeof verify)[N]> => ({
  load: async () => ({ default: (await import('./verify/steps.view'))[name] }),
})

const secret = { secret: true }

/** Every screen by its name: its code is loaded when it is first opened. */
export const screens = {
  OnboardScreen: screen<typeof OnboardScreen>(() => import('./signin/OnboardScreen.view')),
  TavoWebInApp: screen<typeof TavoWebInApp>(() => import('./common/TavoWebInApp.view')),
  Login: screen<typeof Login>(() => import('./signin/Login.view')),
  LoginValidationStage1: screen<typeof LoginValidationStage1>(() => import('./signin/LoginValidationStage1.view')),
  LoginValidationStage2: screen<typeof LoginValidationStage2>(() => import('./signin/LoginValidationStage2.view')),
  LoginValidationStage3: screen<typeof LoginValidationStage3>(() => import('./signin/LoginValidationStage3.view')),
  LoginValidationStage4: screen<typeof LoginValidationStage4>(() => import('./signin/LoginValidationStage4.view')),
  LoginOTP: screen<typeof LoginOTP>(() => import('./signin/LoginOTP.view')),
  LoginValidationStage5: screen<typeof LoginValidationStage5>(() => import('./signin/LoginValidationStage5.view')),
  LoginValidationStage6: screen<typeof LoginValidationStage6>(() => import('./signin/LoginValidationStage6.view')),
  ForgotEmailStep1: soon('ForgotCredentials', 'ForgotEmailStep1'),
  ForgotPasswordStep1: soon('ForgotCredentials', 'ForgotPasswordStep1'),
  RegStep1: soon('Registration', 'RegStep1'),
  Home: screen<typeof Home>(() => import('./home/Home.view')),
  UnverifiedHome: screen<typeof UnverifiedHome>(() => import('./home/UnverifiedHome.view')),
  CardDetails: soon(
    'AccountPage',
    'CardDetails',
    { CardNumberParam: text('', { secret: true }), ModuleName: text(), ShowModulePopup: boolean() },
    'accounts',
  ),
  AddCard: soon('AccountPage', 'AddCard'),
  BlockCard: soon('AccountPage', 'BlockCard', {
    RegEmail: email(),
    MobileNo: phoneNumber(),
    IsSuccess: boolean(),
    IsFailed: boolean(),
    FailedMessage: text(),
    BlockedCardNo: text('', secret),
  }),
  PTScreen: soon('PointsTransfer', 'PTScreen', {
    isTransferSuccess: boolean(),
    isSrcCardNoSuccess: text('', secret),
    isDescCardNoSuccess: text('', secret),
    isAmountSuccess: text(),
    PopUpBoolean: boolean(),
    FailedMessage: text(),
  }),
  UpdateProfile: soon('AccountPage', 'UpdateProfile', {
    ShowSuccess: boolean(),
    ShowFailed: boolean(),
    FailedMessage: text(),
    EmailNtify: email(),
    Cardno: text('', secret),
    NewMobile: phoneNumber(),
    InWithSocialEmail: text(),
  }),
  ChangePassword: soon('AccountPage', 'ChangePassword', { Email: email(), SuccessChangePass: boolean() }),
  RegStep2: soon('Registration', 'RegStep2', {
    CardNumber: text('', secret),
    NameOnCard: text(),
    TAVOType: integer(),
    MobileNumber: phoneNumber(),
  }),
  RegStep3: soon('Registration', 'RegStep3', {
    CardNumberStep1: text('', secret),
    NameOnCard: text(),
    TAVOType: integer(),
    ReqMobile: phoneNumber(),
  }),
  OSScreen: soon('OnlineSelling', 'OSScreen'),
  IPAY88: soon('Common', 'IPAY88', { URL: text('', secret), Request: text() }),
  OneTimePassword: step('OneTimePassword'),
  AccountSmsCode: step('AccountSmsCode'),
  PTOTP: step('PTOTP'),
  OSOneTimePassword: step('OSOneTimePassword'),
  RegOTP: step('RegOTP'),
  FCOTP: step('FCOTP'),
  ChangePassOTP: step('ChangePassOTP'),
  AccountSecurityQuestions: step('AccountSecurityQuestions'),
  PTSecurityQuestions: step('PTSecurityQuestions'),
  ChangePassSecQuestion: step('ChangePassSecQuestion'),
  FCSecurityQuestion: step('FCSecurityQuestion'),
  PerksHomepage: soon('Perks', 'PerksHomepage', { isGoToSaved: boolean() }, 'perks'),
  PerksTransaction: soon('Perks', 'PerksTransaction', { PerkID: longInteger() }, 'perks'),
  Coupons: soon('CouponsOffers', 'Coupons', { Param_CouponId: longInteger() }, 'coupons'),
  Offers: soon('CouponsOffers', 'Offers', { Param_CouponId: longInteger() }, 'offers'),
  StampsList: soon('Journey', 'StampsList', {}, 'journey'),
  VCscreen: soon(
    'VirtualCard',
    'VCscreen',
    {
      Link: text('', { secret: true }),
      tavocardno: text('', { secret: true }),
      tavocardtype: text(),
      tavoname: text(),
      tavocarddob: text('', { secret: true }),
      tavocardgender: text(),
      tavocardsequence: text(),
      tavocardexpirydate: text(),
    },
    'card',
  ),
}

declare module '../runtime/navigation' {
  interface App {
    screens: typeof screens
  }
}
