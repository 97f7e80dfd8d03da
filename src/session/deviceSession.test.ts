import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { afterEach, beforeEach, describe, expect, test } from 'vitest'
import { device } from '@/device/simulated/device'
import { DeviceSession } from '@/model/operations/signin'
import { userId } from '@/runtime/member'
import { callServer } from '@/runtime/server'
import { LocalUserInfo } from '@/store/tables'
import { GetDeviceSession } from './deviceSession'
import { LogoutCurrentUser } from './signOut'

const Email = 'ana@example.com'
const { hardwareId } = device

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
  await signInAs(Email)
  await callServer(DeviceSession, { Email, DeviceID: hardwareId })
})
afterEach(() => Object.assign(device, { hardwareId, present: true }))

async function check() {
  await GetDeviceSession()
  return { signedIn: userId() !== 0, rows: await LocalUserInfo.count() }
}

test('the phone that holds the session keeps its member', async () => {
  expect(await check()).toEqual({ signedIn: true, rows: 1 })
})

test('a guest’s slow check does not sign out the member who has signed in meanwhile', async () => {
  await LogoutCurrentUser()
  await phone.local('answers', { operation: 'DeviceValidation', outputs: { IsExist: false } })
  const slow = phone.hold('DeviceValidation')
  const checked = check()
  await slow.sent
  await signInAs(Email)
  slow.release()
  expect(await checked).toEqual({ signedIn: true, rows: 1 })
})

describe('another phone has taken over the session', () => {
  beforeEach(() => callServer(DeviceSession, { Email, DeviceID: 'another phone' }))

  test('which signs the member out here', async () => {
    expect(await check()).toEqual({ signedIn: false, rows: 0 })
  })

  test.each<[string, () => unknown]>([
    ['the check fails', () => phone.failCall('DeviceValidation')],
    ['the sign-out fails', () => phone.failCall('User_Logout')],
    ['nothing gets through', () => Object.assign(phone, { offline: true })],
    ['this one does not tell its id', () => Object.assign(device, { hardwareId: '' })],
    ['the app runs in a plain browser', () => Object.assign(device, { present: false })],
  ])('but %s: the member stays', async (_, prepare) => {
    await prepare()
    expect(await check()).toEqual({ signedIn: true, rows: 1 })
  })
})
