import { services } from '#services'
import { fromJson } from '@/model/json'
import { OneSignalNotificationOpenedResultRec, OneSignalNotificationRec } from '@/model/push'
import { listeners, succeeded } from './listeners'

const opened = listeners<[OneSignalNotificationOpenedResultRec]>()
const received = listeners<[OneSignalNotificationRec]>()
const unheard = listeners<[OneSignalNotificationOpenedResultRec]>()

export const onNotificationOpened = opened.add
/** A notification has arrived while the app is in the foreground. */
export const onNotificationReceived = received.add
/** A notification was tapped while nobody listened to `onNotificationOpened`, for example before the first screen. */
export const onUnheardNotification = unheard.add

let started: Promise<boolean> | undefined

export function notificationOpened(json: object): void {
  const result = fromJson(OneSignalNotificationOpenedResultRec, json)
  if (!opened.emit(result)) unheard.emit(result)
}

/** Connects to the push service, and returns whether that worked. After a success, further calls do nothing. */
export async function startPush(appId: string): Promise<boolean> {
  const onReceived = (json: object) => received.emit(fromJson(OneSignalNotificationRec, json))
  if (!services.isPresent()) return false
  if (started && (await started)) return true
  started = succeeded(services.startPush(appId, { onOpened: notificationOpened, onReceived }))
  return started
}

/** From now on this phone gets the notifications of this member. With 0 it gets nobody's. */
export const setPushUser = async (userId: number) => (await started) === true && succeeded(services.setPushUser(userId))

/** Switches notifications on or off for this phone, and returns whether that worked. */
export const setPushSubscription = async (on: boolean) => (await started) === true && succeeded(services.setPushSubscription(on))
