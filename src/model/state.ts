/** Constants, and the small records in which screens keep their state. */
import { boolean, dateTime, email, integer, list, longInteger, mandatory, phoneNumber, type Rec, record, text } from './fields'

// ---- Constants

export const SyncFunctionsRec = record({
  SyncCoupons: text('COUPONS'),
  SyncPerks: text('PERKS'),
  SyncLocTargCoupons: text('TARGET_COUPONS'),
  SyncCouponCategories: text('CATEGORIES'),
  SyncMallBranches: text('MALL_BRANCHES'),
  SyncOnBoarding: text('ONBOARDING'),
  SyncPerksMerchantCodes: text('PMERCHCODES'),
  SyncPerksTargetted: text(''),
  SyncPerksRedeemedTransactions: text('REDEEMED_TRANSACTION'),
})
export type SyncFunctionsRec = Rec<typeof SyncFunctionsRec>

/** The units of the offline sync, and the keys under which their last pull is noted. */
export const SyncFunctions = SyncFunctionsRec()

export const Const_FlashDealTypesRec = record({
  TimeBoundAndEventTriggered: integer(1),
  TimeBound: integer(2),
  EventTriggered: integer(3),
})
export type Const_FlashDealTypesRec = Rec<typeof Const_FlashDealTypesRec>

/** What ends a flash deal: its time, its quantity ("event") or both. */
export const Const_FlashDealTypes = Const_FlashDealTypesRec()

// ---- Popups

export const PopupRec = record({
  Hidden: boolean(true),
  Message: text(),
  MessageType: integer(2), // 0 error or question, 1 success, 2 notice
  Type: text('default'), // default: one button, confirm: two
  ConfirmText: text('YES'),
  CancelText: text('CANCEL'),
  CloseText: text('OK'),
})
export type PopupRec = Rec<typeof PopupRec>

/** An open popup with one button. The default type is error. */
export const messagePopup = (Message: string, MessageType = 0): PopupRec => PopupRec({ Hidden: false, Message, MessageType })

/** A popup that can offer "Yes" and "No" as links. */
export const PopupBooleanRecord = record({ Popup: PopupRec, PopupActivate: boolean() })
export type PopupBooleanRecord = Rec<typeof PopupBooleanRecord>

/** A popup that shows the link to the forgotten e-mail address while `PopupLink` is "1". */
export const PopupTextRecord = record({ Popup: PopupRec, PopupLink: text() })
export type PopupTextRecord = Rec<typeof PopupTextRecord>

// ---- Parts of screens

export const ColorRec = record({ Color: mandatory(text()) })
export type ColorRec = Rec<typeof ColorRec>

/** The strength bar under a password. */
export const ProgressbarRec = record({
  Percentage: integer(),
  Color: ColorRec, // Red, Orange, Green, None
  Text: text(),
})
export type ProgressbarRec = Rec<typeof ProgressbarRec>

/** Whether the guest is asked to sign in. */
export const BooleanRecord = record({ Display: boolean() })
export type BooleanRecord = Rec<typeof BooleanRecord>

/** The outcome of the network check. */
export const TextBooleanBooleanRecord = record({ ResponseMessage: text(), IsConnected: boolean(), PopupHidden: boolean() })
export type TextBooleanBooleanRecord = Rec<typeof TextBooleanBooleanRecord>

/** The two-digit parts of a countdown. */
export const TextTextText3Record = record({ Hour: text(), Minutes: text(), Seconds: text() })
export type TextTextText3Record = Rec<typeof TextTextText3Record>

/** A promo category to tick. */
export const TextLongIntegerBooleanRecord = record({ DESCRIPTION: text(), CATEGORY_ID: longInteger(), IS_SELECTED: boolean() })
export type TextLongIntegerBooleanRecord = Rec<typeof TextLongIntegerBooleanRecord>

export const TextRec = record({ Value: mandatory(text()) })

/** One text of a list that is split or joined. */
export const Text1Record = record({ Text: TextRec })
export type Text1Record = Rec<typeof Text1Record>

/** The account behind the member's sign-in. */
export const UserRecord = record({
  User: record({
    Id: integer(),
    Username: text(),
    Password: text(), // always travels empty; the server then keeps the stored one
    Name: text(),
    Email: email(),
    MobilePhone: phoneNumber(),
    External_Id: text(),
    Creation_Date: dateTime(),
    Last_Login: dateTime(),
    Is_Active: boolean(),
  }),
})
export type UserRecord = Rec<typeof UserRecord>

// ---- Push notifications and the in-app browser

export const DeeplinkParamsRec = record({ Key: text(), Value: text() })
export type DeeplinkParamsRec = Rec<typeof DeeplinkParamsRec>

/** Scheme://Application/TargetScreen?Key=Value */
export const PushNotificationDeeplinkRec = record({
  Scheme: text(),
  Application: text(),
  TargetScreen: text(),
  Parameters: list(DeeplinkParamsRec),
})
export type PushNotificationDeeplinkRec = Rec<typeof PushNotificationDeeplinkRec>

/** How the in-app browser opens. */
export const BrowserOptionsRec = record({
  showAddressBar: boolean(true),
  clearCache: boolean(true),
  clearCookies: boolean(true),
  mediaNeedsUserAction: boolean(),
  android: record({
    zoomControls: boolean(true),
    hardwareBackInHistory: boolean(true),
    pauseInBackground: boolean(true),
  }),
  ios: record({
    closeButtonText: text(), // empty: the browser's own
    disallowOverscroll: text(),
    showToolbar: boolean(true),
    viewportScaling: boolean(),
    inlineMediaPlayback: boolean(),
    keyboardNeedsUserAction: boolean(true),
    suppressIncrementalRendering: boolean(),
    presentationStyle: text('fullscreen'),
    transitionStyle: text('coververtical'),
    toolbarPosition: text('bottom'),
  }),
})
export type BrowserOptionsRec = Rec<typeof BrowserOptionsRec>
