import { Function_GetDeviceId } from '../core/device'
import { memberRow } from '../core/member'
import { isDevicePresent } from '../device/phone'
import { DeviceValidation } from '../model/operations/member'
import { handled } from '../runtime/errors'
import { callServer } from '../runtime/server'
import { LogoutCurrentUser } from './signOut'

/** Signs the member out when another device has taken over the session. A check that fails signs nobody out. */
export async function GetDeviceSession(): Promise<void> {
  const { IsSuccess, DeviceId } = Function_GetDeviceId()
  if (!isDevicePresent() || !IsSuccess) return
  await handled(
    'Device.GetDeviceSession',
    async () => {
      const EmailAdd = (await memberRow())?.Email ?? ''
      const { IsExist } = await callServer(DeviceValidation, { DeviceId, EmailAdd })
      if (!IsExist) await LogoutCurrentUser()
    },
    () => undefined,
  )
}
