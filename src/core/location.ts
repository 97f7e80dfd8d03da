import { currentPosition, isLocationOffered } from '@/device/location'

/** `Available` means that the phone has a location service. If it gives no position, the coordinates are 0, 0. */
export async function GetCurrentLocation() {
  if (!isLocationOffered()) return { Latitude: 0, Longtitude: 0, Available: false }
  const { latitude, longitude } = await currentPosition()
  return { Latitude: latitude, Longtitude: longitude, Available: true }
}

/** Whether the phone gives a position now. */
export const IsLocationAvailable = async () => isLocationOffered() && (await currentPosition()).success
