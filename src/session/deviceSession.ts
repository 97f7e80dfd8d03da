import { Function_GetDeviceId } from '@/core/device'
import { refreshLoginEmail } from '@/core/loginEmail'
import { memberRow } from '@/core/member'
import { isDevicePresent } from '@/device/phone'
import { DeviceValidation } from '@/model/operations/member'
import { handled } from '@/runtime/errors'
import { showFeedback } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { currentScreen, restartScreen } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { LogoutCurrentUser } from './signOut'

/** Home and its layout check at the same time. Only the first answer signs out. */
let isSigningOut = false

/** Signs the member out when another device has taken over the session. If the check fails, the member stays. */
export async function GetDeviceSession(): Promise<void> {
  const { IsSuccess, DeviceId } = Function_GetDeviceId()
  if (!isDevicePresent() || !IsSuccess) return
  await handled('Device.GetDeviceSession', async () => {
    // If this fails, the server may not know the phone by its member's new address yet.
    await refreshLoginEmail()
    const member = await memberRow()
    const { IsExist } = await callServer(DeviceValidation, { DeviceId, EmailAdd: member?.Email ?? '' })
    // An answer to a guest's check says nothing about a member who has signed in since.
    if (IsExist || member?.Id !== userId() || isSigningOut) return
    isSigningOut = true
    try {
      await LogoutCurrentUser()
    } finally {
      isSigningOut = false
    }
    showFeedback('info', 'You were signed out because your account is now used on another phone.')
    if (currentScreen()) await restartScreen()
  })
}
