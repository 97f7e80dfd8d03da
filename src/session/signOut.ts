import { Func_Delete_LocalHasTargets } from '@/cache/coupons/targeted'
import { Delete_LocalPerksHasTargets } from '@/cache/perks/targeted'
import { OUTDATED_CARDS } from '@/core/cards'
import { Delete_LastSyncDate } from '@/core/lastSync'
import { completeEmailChange, refreshLoginEmail } from '@/core/loginEmail'
import { clearInAppBrowser } from '@/device/browser'
import { removeDownloads } from '@/device/files'
import { setPushUser } from '@/device/push'
import { User_Logout } from '@/model/operations/member'
import { SyncFunctions } from '@/model/state'
import { handled, inBackground } from '@/runtime/errors'
import { changingSession, setUserId, userId } from '@/runtime/member'
import { type Call, callServer } from '@/runtime/server'
import { emptyLog } from '@/store/database'
import { transaction } from '@/store/sql'
import {
  LocalFormInputTempo,
  LocalPNotifHome,
  LocalSessionJourney,
  LocalUserCards,
  LocalUserInfo,
  LocalUserInfoForUpdate,
  LocalUserSocialEmail,
} from '@/store/tables'

const { SyncLocTargCoupons, SyncPerksTargetted } = SyncFunctions

/** The steps that remove the member from the phone. The catalogue, unsent redemptions, open changes and the copy of the last cards stay. */
export const removeMember = () => [
  LocalUserCards.steps.DeleteAll(),
  LocalUserInfo.steps.DeleteAll(),
  LocalUserInfoForUpdate.steps.DeleteAll(),
  LocalUserSocialEmail.steps.DeleteAll(),
  LocalFormInputTempo.steps.DeleteAll(),
  LocalSessionJourney.steps.DeleteAll(),
  LocalPNotifHome.steps.DeleteAll(),
  // Without these times, the next member's targeted content is fetched from the beginning.
  Delete_LastSyncDate(SyncLocTargCoupons, SyncPerksTargetted, OUTDATED_CARDS),
  ...Func_Delete_LocalHasTargets(),
  ...Delete_LocalPerksHasTargets(),
]

/** The local half of a sign-out. */
export async function clearMember(): Promise<void> {
  // First, so that running actions of this member cannot write after the rows are gone.
  setUserId(0)
  void setPushUser(0)
  void clearInAppBrowser()
  void removeDownloads()
  await transaction(...removeMember())
  // On a full phone it fails. The next sign-out tries again.
  await handled('ClearMember.EmptyLog', emptyLog)
}

/** Signs out on the server, then on the phone. If the server cannot be reached, it throws and the member stays. */
export function LogoutCurrentUser(call: Call = callServer): Promise<void> {
  return changingSession(async () => {
    // Afterwards nobody could do it, and the member could not sign in with the new address.
    await handled('LogoutCurrentUser.CompleteEmailChange', () => refreshLoginEmail().then(completeEmailChange))
    await call(User_Logout, {})
    await clearMember()
  })
}

/** Ends what the server still holds for a phone on which nobody is signed in. */
export function endUnusedSession(): void {
  if (userId() === 0) inBackground('EndUnusedSession', () => changingSession(() => callServer(User_Logout, {})))
}
