import { loginEmail } from '@/core/loginEmail'
import { memberRow, updateMember } from '@/core/member'
import { isOnline } from '@/device/network'
import { setPushSubscription } from '@/device/push'
import { Func_PnotifUser, Func_UserNotifications, NOTIFICATION_CODES, NotificationCreateorUpdate } from '@/model/operations/settings'
import { handled } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { saveChoice } from './saveChoice'

/** One switch for each kind of notification. Each change is saved at once. */
export class Notifications extends Screen('Settings', 'Notifications') {
  /** The codes of the switches that are on. They differ from the stored ones only while a request is open. */
  Codes: readonly string[] = []
  /** The switches are shown only after this has succeeded. A save before that would replace a list that nobody has seen. */
  Notifications = this.load(() => this.readCodes(), { after: (): Promise<void> => this.OnAfterFetch() })

  private async readCodes(): Promise<string> {
    if (isOnline()) return (await this.call(Func_UserNotifications, { UserID: userId() })).Notifications
    return (await memberRow())?.Notification ?? ''
  }

  /** The phone's copy follows the server's. It may be behind after a lost answer. */
  private OnAfterFetch() {
    const items = this.Notifications.value?.split(';') ?? []
    this.Codes = NOTIFICATION_CODES.filter(code => items.includes(code))
    return storeOnPhone(this.Codes.join(';'))
  }

  OnSwitch(switched: string, isOn: boolean) {
    const before = this.Codes
    this.Codes = NOTIFICATION_CODES.filter(code => (code === switched ? isOn : before.includes(code)))
    const notifdetails = this.Codes.join(';')
    const save = async () => {
      const email = await loginEmail()
      const request = () => this.call(NotificationCreateorUpdate, { email, notifdetails })
      if (await saveChoice(this, request, async () => (await this.readCodes()) === notifdetails)) await this.passOn(notifdetails)
      else this.Codes = before
    }
    return this.busy(save, { outlivesScreen: true })
  }

  /** The choice is saved by now, so a failure of the second request is only traced. */
  private async passOn(Notifications: string) {
    await storeOnPhone(Notifications)
    await handled('Notifications.Func_PnotifUser', () => this.call(Func_PnotifUser, { Records: [{ Notifications, UserID: userId() }] }))
  }
}

async function storeOnPhone(Notification: string): Promise<void> {
  await updateMember({ Notification })
  await setPushSubscription(Notification !== '')
}
