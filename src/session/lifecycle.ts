import { Func_ResetFlashDealFlag } from '../cache/perks/flashDeals'
import { StartTracking } from '../core/analytics'
import { onResume } from '../device/foreground'
import { isOnline, onNetworkChange } from '../device/network'
import { SyncFunctions } from '../model/state'
import { trace } from '../runtime/errors'
import { showFeedback } from '../runtime/feedback'
import { whenSessionIsLost } from '../runtime/member'
import { openScreen } from '../runtime/navigation'
import { LocalPerksTransactions } from '../store/tables'
import { TriggerOfflineDataSync } from '../sync/runner'
import { clearMember } from './signOut'

/** Lets the home screen show its flash deal once in this run of the app. */
export const OnApplicationReady = () => Func_ResetFlashDealFlag()

/** Sends what was redeemed offline, then refreshes the catalogue, for guests too. */
export async function OnApplicationResume(): Promise<void> {
  if ((await LocalPerksTransactions.count()) > 0) TriggerOfflineDataSync(SyncFunctions.SyncPerksRedeemedTransactions)
  TriggerOfflineDataSync()
}

/** Nobody waits for it, and its failure stops nobody. */
const aside = (name: string, action: () => Promise<void>) => void action().catch(error => trace(name, error))

async function sessionIsLost(): Promise<void> {
  try {
    await clearMember()
  } finally {
    showFeedback('info', 'Session Expired. Please Login again.')
    void openScreen('Login')
  }
}

/** Once per start of the app, before its first screen. */
export function startSession(): void {
  whenSessionIsLost(sessionIsLost)
  const returned = () => aside('OnApplicationResume', OnApplicationResume)
  onResume(returned)
  // What could not be fetched or sent without a connection is due now.
  onNetworkChange(() => {
    if (isOnline()) returned()
  })
  aside('OnApplicationReady', OnApplicationReady)
  aside('StartTracking', StartTracking)
}
