import { device } from './bridge'

export interface Position {
  /** False when the member refuses, or no position comes in time; the coordinates are then 0. */
  readonly success: boolean
  readonly latitude: number
  readonly longitude: number
}

const NOWHERE: Position = { success: false, latitude: 0, longitude: 0 }
const OPTIONS: PositionOptions = { timeout: 5000, maximumAge: 3000, enableHighAccuracy: true }

export const isLocationOffered = () => !PHONE_BUILD || 'geolocation' in navigator

export async function currentPosition(): Promise<Position> {
  if (!PHONE_BUILD) return device.position ? { success: true, ...device.position } : NOWHERE
  return new Promise(resolve => {
    const found = ({ coords }: GeolocationPosition) => resolve({ success: true, latitude: coords.latitude, longitude: coords.longitude })
    navigator.geolocation.getCurrentPosition(found, () => resolve(NOWHERE), OPTIONS)
  })
}
