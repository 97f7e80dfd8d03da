import { Func_Delete_LocalHasTargets } from '../cache/coupons/targeted'
import { Delete_LocalPerksHasTargets } from '../cache/perks/targeted'
import { User_Logout } from '../model/operations/member'
import { SyncFunctions } from '../model/state'
import { callServer } from '../runtime/server'
import { inOneStep, sql } from '../store/sql'
import {
  LocalFormInputTempo,
  LocalLastSyncDate,
  LocalPNotifHome,
  LocalSessionJourney,
  LocalUserCards,
  LocalUserInfo,
} from '../store/tables'

const { SyncLocTargCoupons, SyncPerksTargetted } = SyncFunctions

/**
 * Removes the member from the phone. It runs at sign-out and before another member is stored, as not every
 * session ends in a sign-out. The catalogue, unsent redemptions and the copy of the last cards stay.
 */
export async function clearMember(): Promise<void> {
  await inOneStep(
    LocalUserCards.steps.DeleteAll(),
    LocalUserInfo.steps.DeleteAll(),
    LocalFormInputTempo.steps.DeleteAll(),
    LocalSessionJourney.steps.DeleteAll(),
    LocalPNotifHome.steps.DeleteAll(),
    // Also where nothing had come for this member: the next one's older coupons would never be asked for.
    sql`DELETE FROM ${LocalLastSyncDate} WHERE ${LocalLastSyncDate.Function} IN ${[SyncLocTargCoupons, SyncPerksTargetted]}`,
    ...Func_Delete_LocalHasTargets(),
    ...Delete_LocalPerksHasTargets(),
  )
}

/** Without the server's word nothing is removed, and the caller hears why. Where the member goes next is up to the caller. */
export async function LogoutCurrentUser(): Promise<void> {
  await callServer(User_Logout, {})
  await clearMember()
}
