/** The app's second, small module. Its `MenuIcon` and its trigger are the app's own. */
import { ServerDataSync } from '@/model/operations/Android_back_button'
import { callServer } from '@/runtime/server'

export { TriggerOfflineDataSync } from '@/sync/runner'

const CALL_TIMEOUT = 10_000

export const OfflineDataSyncConfiguration = {
  SyncOnOnline: false,
  SyncOnLogin: false,
  SyncOnResume: false,
  RetryOnError: false,
  RetryIntervalInSeconds: 30,
}

export async function OfflineDataSync(SyncUnit: string): Promise<void> {
  await callServer(ServerDataSync, { SyncUnit }, { timeout: CALL_TIMEOUT })
}
