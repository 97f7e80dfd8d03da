/** What Home asks for beside the catalogue: the settings of the push service, and reminders to the member. */
import { boolean, dateTime, integer, list, type Rec, record, secret, text } from '@/model/fields'
import { operation } from '@/model/operation'
import { PushNotificationDeeplinkRec, Text1Record } from '@/model/state'

export const TextTextText2Record = record({
  AppID: text(),
  PNotifDeeplinkScheme: text(),
  RestAPIKey: secret(),
})
export type TextTextText2Record = Rec<typeof TextTextText2Record>

export const Func_GetSiteProperties = operation('Func_GetSiteProperties', {}, { OutSiteProperties: TextTextText2Record })

/** A text in one language. */
export const PushContentRec = record({ Lang: text(), Value: text() })
export type PushContentRec = Rec<typeof PushContentRec>

/** A button under a notification. */
export const PushButtonRec = record({ Id: text(), Text: text(), Icon: text() })
export type PushButtonRec = Rec<typeof PushButtonRec>

/** Sends a notification to the member's own phones, not before `SendAfter`. */
export const SendPushNotificationToUserId = operation(
  'SendPushNotificationToUserId',
  {
    OneSignalRestAPIKey: secret(),
    OneSignalAppId: text(),
    Message: list(PushContentRec),
    Subtitle: list(PushContentRec),
    DeepLink: PushNotificationDeeplinkRec,
    BigPicture: text(),
    NotificationActions: list(PushButtonRec),
    UserId: integer(),
    SendAfter: dateTime(),
    iOSBadgeCount: integer(),
    iOSBadgeType: text(),
    SmallIcon: text(),
    LargeIcon: text(),
  },
  { Success: boolean(), ErrorResponse: list(Text1Record) },
)
