/*
 * Passes events and screen views on to the device's tracker, which is started with an id that has
 * to be fetched from the server first.
 */
import { reportEvent, reportScreen, startTracker } from '@/device/analytics'
import { GetGoogleTrackingID } from '@/model/operations/member'
import { callServer } from '@/runtime/server'

export const EventTrack = (InCategory: string, InAction: string, InLabel = '') => reportEvent(InCategory, InAction, InLabel)

export const TrackLayoutScreen = (ScreenName: string) => reportScreen(ScreenName)

export async function StartTracking(): Promise<void> {
  const { TrackingID } = await callServer(GetGoogleTrackingID, {})
  await startTracker(TrackingID)
}
