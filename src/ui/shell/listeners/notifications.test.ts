// @vitest-environment happy-dom

import { newPhone, signInAs } from '@tests/harness/phone'
import { expect, test, vi } from 'vitest'
import { connectPush } from '@/core/push'
import { onNotificationOpened } from '@/device/push'
import { Func_GetSiteProperties, SendPushNotificationToUserId } from '@/model/operations/home'
import { userId } from '@/runtime/member'
import { callServer } from '@/runtime/server'

test('what the server sends to the member appears once, and a tap tells where it leads', async () => {
  const phone = await newPhone()
  await signInAs('ana@example.com')
  const { OutSiteProperties: site } = await callServer(Func_GetSiteProperties, {})
  const { now } = await phone.local<{ now: string }>('clock', { seconds: 0 })
  await callServer(SendPushNotificationToUserId, {
    ...SendPushNotificationToUserId.inputs(),
    OneSignalRestAPIKey: site.RestAPIKey,
    OneSignalAppId: site.AppID,
    Message: [{ Lang: 'en', Value: 'Three coupons near you' }],
    DeepLink: { Scheme: site.PNotifDeeplinkScheme, Application: 'RiROZAd2', TargetScreen: 'Coupons', Parameters: [] },
    UserId: userId(),
    SendAfter: now,
  })

  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const opened = vi.fn()
  onNotificationOpened(({ Notification }) => opened(Notification.Payload.LaunchUrl))
  await connectPush()
  const shown = () => [...document.querySelectorAll('button')].filter(button => button.textContent?.includes('Three coupons near you'))
  await vi.waitFor(() => expect(shown()).toHaveLength(1), { timeout: 45_000, interval: 1 })
  await vi.advanceTimersByTimeAsync(7_000)
  expect(shown()).toHaveLength(1)
  shown()[0]?.click()
  expect(opened.mock.calls).toEqual([['/RiROZAd2/Coupons']])
  expect(shown()).toHaveLength(0)
})
