import { loginEmail } from '@/core/loginEmail'
import { memberRow, updateMember } from '@/core/member'
import { OpenChange } from '@/core/openChanges'
import { DAY, hasPassed } from '@/core/time'
import { isOnline } from '@/device/network'
import { setPushSubscription } from '@/device/push'
import { record, text } from '@/model/fields'
import { Func_PnotifUser, Func_UserNotifications, NOTIFICATION_CODES, NotificationCreateorUpdate } from '@/model/operations/settings'
import { errorMessage, handled, OFFLINE } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { type Sent, sendChange } from '@/runtime/sendChange'

const SENT_LATER = 'Your choice is kept on this phone. We will send it again if you open this page within a day.'

const openChoice = new OpenChange('notifications', record({ codes: text() }))

/** A choice that the server may not have, because it takes two requests. After a day, another phone may have sent a newer one. */
async function unsentChoice(): Promise<string | undefined> {
  const open = await openChoice.get()
  return open && !hasPassed(open.keptAt, DAY) ? open.codes : undefined
}

/** One switch for each kind of notification. Each change is saved at once. */
export class Notifications extends Screen('Settings', 'Notifications') {
  /** The codes of the switches that are on. */
  Codes: readonly string[] = []
  /** The switches are shown only after this has succeeded. A save before that would replace a list that nobody has seen. */
  Notifications = this.load(() => this.readCodes(), { after: (): Promise<void> => this.OnAfterFetch() })

  private async readCodes(): Promise<string> {
    const unsent = await unsentChoice()
    if (unsent !== undefined) return unsent
    if (isOnline()) return (await this.call(Func_UserNotifications, { UserID: userId() })).Notifications
    return (await memberRow())?.Notification ?? ''
  }

  /** The phone's copy follows what is shown. */
  private async OnAfterFetch() {
    const items = this.Notifications.value?.split(';') ?? []
    this.Codes = NOTIFICATION_CODES.filter(code => items.includes(code))
    const codes = this.Codes.join(';')
    await storeOnPhone(codes)
    if (!isOnline() || (await unsentChoice()) === undefined) return
    const sent = await this.busy(() => this.send(codes), { outlivesScreen: true })
    if (sent?.outcome === 'refused') this.Notifications.reload()
  }

  OnSwitch(switched: string, isOn: boolean) {
    const before = this.Codes
    this.Codes = NOTIFICATION_CODES.filter(code => (code === switched ? isOn : before.includes(code)))
    const save = () => this.save(this.Codes.join(';'))
    const restore = (error: Error) => {
      this.Codes = before
      this.reportOutcome('error', errorMessage(error))
    }
    return this.busy(() => handled('Notifications.OnSwitch', save, restore), { outlivesScreen: true })
  }

  private async save(codes: string): Promise<void> {
    if (!isOnline()) this.fail(OFFLINE)
    // On a full phone the choice can still be sent.
    await handled('Notifications.Keep', () => openChoice.keep({ codes }))
    const sent = await this.send(codes)
    if (sent.outcome === 'refused') this.fail(sent.reason)
    await storeOnPhone(codes)
    if (sent.outcome === 'unknown') this.reportOutcome('error', `${sent.reason} ${SENT_LATER}`)
  }

  private async send(codes: string): Promise<Sent<unknown>> {
    const email = await loginEmail()
    const sent = await sendChange(() => this.call(NotificationCreateorUpdate, { email, notifdetails: codes }))
    if (sent.outcome === 'refused') await openChoice.end()
    if (sent.outcome !== 'made') return sent
    return handled<Sent<unknown>>(
      'Notifications.Func_PnotifUser',
      async () => {
        await this.call(Func_PnotifUser, { Records: [{ Notifications: codes, UserID: userId() }] })
        // On a full phone the choice is saved all the same.
        await handled('Notifications.EndChoice', () => openChoice.end())
        return sent
      },
      error => ({ outcome: 'unknown', reason: errorMessage(error) }),
    )
  }
}

async function storeOnPhone(Notification: string): Promise<void> {
  await updateMember({ Notification })
  await setPushSubscription(Notification !== '')
}
