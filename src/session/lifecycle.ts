import { Func_ResetFlashDealFlag } from '@/cache/perks/flashDeals'
import { Func_RefreshRedeemedPerks } from '@/cache/perks/member'
import { StartTracking } from '@/core/analytics'
import { markCardsOutdated, refreshOutdatedCards } from '@/core/cards'
import { refreshLoginEmail } from '@/core/loginEmail'
import { onResume } from '@/device/foreground'
import { isOnline, onNetworkChange } from '@/device/network'
import { SyncFunctions } from '@/model/state'
import { errorMessage, inBackground } from '@/runtime/errors'
import { showFeedback } from '@/runtime/feedback'
import { onSessionMismatch, userId } from '@/runtime/member'
import { openScreen } from '@/runtime/navigation'
import { StorageFull } from '@/store/database'
import { LocalPerksTransactions, LocalPerksUserRedemptions } from '@/store/tables'
import { OfflineDataSyncConfiguration, TriggerOfflineDataSync } from '@/sync/runner'
import { restoreMember } from './signIn'
import { clearMember, endUnusedSession } from './signOut'

/** Lets the home screen show its flash deal once in this run of the app. */
const OnApplicationReady = () => Func_ResetFlashDealFlag()

/** Finishes what an earlier run or a lost connection has left open. */
async function catchUp(): Promise<void> {
  if ((await LocalPerksTransactions.count()) > 0) TriggerOfflineDataSync(SyncFunctions.SyncPerksRedeemedTransactions)
  // On a new day, yesterday's marks must not block a perk, whichever screen the member comes back to.
  if ((await LocalPerksUserRedemptions.count()) > 0) inBackground('Func_RefreshRedeemedPerks', Func_RefreshRedeemedPerks)
  // The address comes first, because the cards are asked for by it.
  inBackground('RefreshAccount', () => refreshLoginEmail().then(refreshOutdatedCards))
}

/** Sends the queued redemptions and refreshes the catalogue, for guests too. */
export async function OnApplicationResume(): Promise<void> {
  await catchUp()
  TriggerOfflineDataSync()
}

const SESSION_ENDED = 'Session Expired. Please Login again. If that does not work, your account may be deactivated.'

/** The server's session belongs to somebody else than the phone's member. Both end. */
async function resolveMismatch(): Promise<void> {
  if (userId() === 0) return endUnusedSession()
  try {
    await markCardsOutdated()
  } catch (error) {
    // A phone without any room loses the session's cookie for a while. The card must stay there for the till.
    if (error instanceof StorageFull) return showFeedback('error', errorMessage(error))
  }
  try {
    await clearMember()
  } finally {
    showFeedback('info', SESSION_ENDED)
    void openScreen('Login')
  }
}

/** Sets when the sync starts by itself. */
function OnConfigure(): void {
  const resume = () => inBackground('OnApplicationResume', OnApplicationResume)
  onResume(resume)
  onNetworkChange(() => {
    if (OfflineDataSyncConfiguration.SyncOnOnline && isOnline()) resume()
  })
}

/** Runs once at the start of the app, before the first screen. */
export async function startSession(): Promise<void> {
  onSessionMismatch(resolveMismatch)
  await restoreMember()
  OnConfigure()
  inBackground('OnApplicationReady', OnApplicationReady)
  inBackground('CatchUp', catchUp)
  // Every answer names the server's user, so this call also checks the session at each start.
  inBackground('StartTracking', StartTracking)
}
