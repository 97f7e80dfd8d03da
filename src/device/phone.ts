import { device } from './bridge'

export interface DeviceDetails {
  readonly model: string
  readonly platform: string
  readonly manufacturer: string
  readonly uuid: string
  readonly serial: string
}

let hardware = { id: '', details: { model: '', platform: '', manufacturer: '', uuid: '', serial: '' } as DeviceDetails }

/** Reads the phone's details once, before the first screen, so the functions below need not wait. */
export async function loadDeviceInfo(): Promise<void> {
  if (!PHONE_BUILD) return
  const { Device } = await import('@capacitor/device')
  // The app starts even if these calls fail.
  const [{ identifier }, info] = await Promise.all([
    Device.getId().catch(() => ({ identifier: '' })),
    Device.getInfo().catch(() => ({ model: '', platform: '', manufacturer: '' })),
  ])
  // Apps no longer get the serial number, so the device id is sent in its place.
  const details = { model: info.model, platform: info.platform, manufacturer: info.manufacturer, uuid: identifier, serial: identifier }
  hardware = { id: identifier, details }
}

/** False in a plain browser. */
export const isDevicePresent = () => PHONE_BUILD || device.present

/** Stays the same from one start of the app to the next. */
export const hardwareId = () => (PHONE_BUILD ? hardware.id : device.hardwareId)

export function deviceDetails(): DeviceDetails {
  if (PHONE_BUILD) return hardware.details
  const { model, platform, manufacturer, hardwareId } = device
  return { model, platform, manufacturer, uuid: hardwareId, serial: hardwareId }
}

/** A phone, not a tablet. */
export const isPhone = () => (PHONE_BUILD ? Math.min(screen.width, screen.height) < 600 : device.isPhone)

export async function exitApp(): Promise<void> {
  if (PHONE_BUILD) await (await import('@capacitor/app')).App.exitApp()
  else location.replace('about:blank')
}
