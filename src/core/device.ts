import { deviceDetails, hardwareId, isDevicePresent, isPhone } from '@/device/phone'
import { CurrentOS, StoredDeviceInformation } from '@/model/operations/member'
import { DeviceSession } from '@/model/operations/signin'
import { CommunicationError, handled } from '@/runtime/errors'
import { type Call, callServer } from '@/runtime/server'

/** The id by which the server knows the device that holds a member's session. */
export function Function_GetDeviceId() {
  const DeviceId = hardwareId()
  return { IsSuccess: DeviceId !== '', DeviceId }
}

export const GetDevice = () => ({ OutDevice: isPhone(), OutDeviceMessage: 'Tablet is not yet supported' })

/** Sends the phone's details to the server. In a plain browser they are empty. */
export async function GetDeviceInformation(InEmail: string): Promise<void> {
  const { model, platform, manufacturer, uuid, serial } = isDevicePresent()
    ? deviceDetails()
    : { model: '', platform: '', manufacturer: '', uuid: '', serial: '' }
  await callServer(StoredDeviceInformation, {
    email: InEmail,
    devmodel: model,
    devplatform: platform,
    devmanufac: manufacturer,
    devid: uuid,
    devsn: serial,
  })
}

/** Makes this phone the only one that may hold the session of the member with this login address. */
export async function takeDeviceSession(call: Call, Email: string): Promise<void> {
  if (isDevicePresent()) await call(DeviceSession, { Email, DeviceID: Function_GetDeviceId().DeviceId })
  await GetDeviceInformation(Email)
}

/**
 * For a sign-in or a change that a refusal must not stop. A failed server is asked once more. A lost connection does stop the
 * caller: until the server knows this phone, the next screen signs the member out.
 */
export function tryDeviceSession(call: Call, Email: string): Promise<void> {
  const take = () => takeDeviceSession(call, Email)
  const stopIfLost = (error: Error) => {
    if (error instanceof CommunicationError) throw error
  }
  return handled('Device.TryDeviceSession', take, error => {
    stopIfLost(error)
    return handled('Device.RepeatDeviceSession', take, stopIfLost)
  })
}

/** The platform number for mail operations: 2 for iOS, otherwise 1. */
export async function GetDevicePlatform(): Promise<number> {
  const { OperatingSystem } = await callServer(CurrentOS, {})
  return OperatingSystem === 'ios' ? 2 : 1
}
