import { appInfo, deviceDetails, isDevicePresent } from '@/device/phone'
import { GetMobileVersionNumber, GetVersion } from '@/model/operations/member'
import { showFeedback } from '@/runtime/feedback'
import { callServer } from '@/runtime/server'

/** Tells the server which version of the app this phone has. */
export async function GetDeviceMobAppVersion(): Promise<void> {
  await callServer(GetMobileVersionNumber, { devid: isDevicePresent() ? deviceDetails().uuid : '', versionno: appInfo().version })
}

/** Shows a message if the server expects another version of the app. */
export async function ValidateVersion(): Promise<void> {
  const { VersionNo } = await callServer(GetVersion, {})
  if (VersionNo !== appInfo().version) showFeedback('info', 'RoRUZE is outdated. Please download')
}
