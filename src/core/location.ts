import { currentPosition, isLocationOffered } from '../device/location'

/** `Available` says that the phone can tell positions; where it would not tell this one, the place is 0, 0. */
export async function GetCurrentLocation() {
  if (!isLocationOffered()) return { Latitude: 0, Longtitude: 0, Available: false }
  const { latitude, longitude } = await currentPosition()
  return { Latitude: latitude, Longtitude: longitude, Available: true }
}

/** Whether the phone tells where it is now. */
export const IsLocationAvailable = async () => isLocationOffered() && (await currentPosition()).success
