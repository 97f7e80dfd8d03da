import { boolean, email, integer, longInteger, phoneNumber, secret, text } from '../model/fields'
import type { AnyPart } from '../runtime/life'
import type { ScreenEntry } from '../runtime/navigation'
import { soon } from './soon'
import type * as verify from './verify/steps'

const screen = <C extends AnyPart>(load: () => Promise<{ default: { readonly type: C } }>): ScreenEntry<C> => ({ load })

/** The steps that confirm an operation differ in little, and are loaded together. */
const step = <N extends keyof typeof verify>(name: N): ScreenEntry<(typeof verify)[N]> => ({
  load: async () => ({ default: (await import('./verify/steps.view'))[name] }),
})

/** Every screen by its name: its code is loaded when it is first opened. */
export const screens = {
  OnboardScreen: screen(() => import('./signin/OnboardScreen.view')),
  TavoWebInApp: screen(() => import('./common/TavoWebInApp.view')),
  Login: screen(() => import('./signin/Login.view')),
  LoginValidationStage1: screen(() => import('./signin/LoginValidationStage1.view')),
  LoginValidationStage2: screen(() => import('./signin/LoginValidationStage2.view')),
  LoginValidationStage3: screen(() => import('./signin/LoginValidationStage3.view')),
  LoginValidationStage4: screen(() => import('./signin/LoginValidationStage4.view')),
  LoginOTP: screen(() => import('./signin/LoginOTP.view')),
  LoginValidationStage5: screen(() => import('./signin/LoginValidationStage5.view')),
  LoginValidationStage6: screen(() => import('./signin/LoginValidationStage6.view')),
  ForgotEmailStep1: soon('ForgotCredentials', 'ForgotEmailStep1'),
  ForgotPasswordStep1: soon('ForgotCredentials', 'ForgotPasswordStep1'),
  RegStep1: soon('Registration', 'RegStep1'),
  Home: screen(() => import('./home/Home.view')),
  UnverifiedHome: screen(() => import('./home/UnverifiedHome.view')),
  CardDetails: soon(
    'AccountPage',
    'CardDetails',
    { CardNumberParam: secret(), ModuleName: text(), ShowModulePopup: boolean() },
    'accounts',
  ),
  AddCard: soon('AccountPage', 'AddCard'),
  BlockCard: soon('AccountPage', 'BlockCard', {
    RegEmail: email(),
    MobileNo: phoneNumber(),
    IsSuccess: boolean(),
    IsFailed: boolean(),
    FailedMessage: text(),
    BlockedCardNo: secret(),
  }),
  PTScreen: soon('PointsTransfer', 'PTScreen', {
    isTransferSuccess: boolean(),
    isSrcCardNoSuccess: secret(),
    isDescCardNoSuccess: secret(),
    isAmountSuccess: text(),
    PopUpBoolean: boolean(),
    FailedMessage: text(),
  }),
  UpdateProfile: soon('AccountPage', 'UpdateProfile', {
    ShowSuccess: boolean(),
    ShowFailed: boolean(),
    FailedMessage: text(),
    EmailNtify: email(),
    Cardno: secret(),
    NewMobile: phoneNumber(),
    InWithSocialEmail: text(),
  }),
  ChangePassword: soon('AccountPage', 'ChangePassword', { Email: email(), SuccessChangePass: boolean() }),
  RegStep2: soon('Registration', 'RegStep2', {
    CardNumber: secret(),
    NameOnCard: text(),
    TAVOType: integer(),
    MobileNumber: phoneNumber(),
  }),
  RegStep3: soon('Registration', 'RegStep3', {
    CardNumberStep1: secret(),
    NameOnCard: text(),
    TAVOType: integer(),
    ReqMobile: phoneNumber(),
  }),
  OSScreen: soon('OnlineSelling', 'OSScreen'),
  IPAY88: soon('Common', 'IPAY88', { URL: secret(), Request: text() }),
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
      Link: secret(),
      tavocardno: secret(),
      tavocardtype: text(),
      tavoname: text(),
      tavocarddob: secret(),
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
