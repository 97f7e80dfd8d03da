import { services } from '#services'
import type { Coordinates } from './services'

export const isLocationOffered = services.hasLocation

/** `success` is false if the member refuses or no position comes in time. The coordinates are then 0. */
export async function currentPosition(): Promise<Coordinates & { success: boolean }> {
  const position = await services.position()
  return position ? { success: true, ...position } : { success: false, latitude: 0, longitude: 0 }
}
