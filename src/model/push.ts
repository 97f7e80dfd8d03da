/*
 * Maps the JSON of a push notification, from its payload up to the result of a tap, onto records
 * with capitalised field names. `json` pairs a field with its key in the message, so a field can
 * be renamed while the key stays, but a changed key string no longer matches. The records build on
 * one another while the module loads, so an inner one must stand above the one that uses it.
 */
import type { Rec } from './fields'
import { boolean, integer, json, list, nested, record, text } from './fields'
import { PushNotificationDeeplinkRec } from './state'

/** Notifications as the push service hands them to the app. */

export const OneSignalNotificationPayloadRec = record({
  NotificationId: json('notificationId', text()),
  Title: json('title', text()),
  Body: json('body', text()),
  SmallIcon: json('smallIcon', text()),
  LargeIcon: json('largeIcon', text()),
  BigPicture: json('bigPicture', text()),
  SmallIconAccentColor: json('smallIconAccentColor', text()),
  LaunchUrl: json('launchURL', text()),
  Sound: json('sound', text()),
  LedColor: json('ledColor', text()),
  LockScreenVisibility: json('lockScreenVisibility', integer()),
  GroupKey: json('groupKey', text()),
  GroupMessage: json('groupMessage', text()),
  FromProjectNumber: json('fromProjectNumber', text()),
  RawPayload: json('rawPayload', text()),
  Deeplink: PushNotificationDeeplinkRec,
})
export type OneSignalNotificationPayloadRec = Rec<typeof OneSignalNotificationPayloadRec>

/**
 * `Payload` and the items of `GroupedNotifications` share one record, so a field added there
 * appears in both.
 */
export const OneSignalNotificationRec = record({
  IsAppInFocus: json('isAppInFocus', boolean()),
  Shown: json('shown', boolean()),
  AndroidNotificationId: json('androidNotificationId', integer()),
  DisplayType: json('displayType', integer()),
  Payload: json('payload', nested(OneSignalNotificationPayloadRec)),
  GroupedNotifications: json('groupedNotifications', list(OneSignalNotificationPayloadRec)),
})
export type OneSignalNotificationRec = Rec<typeof OneSignalNotificationRec>

export const OneSignalActionRec = record({ Type: json('type', integer()), ActionID: json('actionID', text()) })
export type OneSignalActionRec = Rec<typeof OneSignalActionRec>

/** A tapped notification. */
export const OneSignalNotificationOpenedResultRec = record({
  Notification: json('notification', nested(OneSignalNotificationRec)),
  Action: json('action', nested(OneSignalActionRec)),
})
/**
 * The title of a tapped notification is `Notification.Payload.Title` here and
 * `notification.payload.title` in the JSON.
 */
export type OneSignalNotificationOpenedResultRec = Rec<typeof OneSignalNotificationOpenedResultRec>
