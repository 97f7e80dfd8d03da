import { memberRow, signedInFrom } from '@/core/member'
import { LocalUserInfoTempoRec } from '@/model/local'
import { DoLogin } from '@/model/operations/member'
import { showFeedback } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { openScreen } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { signIn } from '@/session/signIn'
import { LogoutCurrentUser } from '@/session/signOut'
import { sql, transaction } from '@/store/sql'
import { LocalImages, LocalRedirect, LocalSetting, LocalUserInfo, LocalUserInfoTempo } from '@/store/tables'

/** Signs in without the stages. It also stores the member, because the app ends a session that has no member on the phone. */
export async function DoLoginClientAction(Password: string, Email: string): Promise<void> {
  const pending = (await LocalUserInfoTempo.first({ where: { Email } })) ?? LocalUserInfoTempoRec({ Email })
  await signIn(callServer, DoLogin, { Email, Password }, signedInFrom(pending))
}

export async function RedirectScript(): Promise<void> {
  await LogoutCurrentUser()
  showFeedback('info', 'Session Expired. Please Login again.')
  await openScreen('Login')
}

// ---- Flags and settings on the phone

export const Func_GetIsSyncing = async () => (await memberRow())?.IsSyncing ?? false

export const Func_SetIsSyncing = (IsSyncing: boolean) =>
  transaction(sql`UPDATE ${LocalUserInfo} SET "IsSyncing" = ${IsSyncing} WHERE ${LocalUserInfo.Id} = ${userId()}`)

export const SetRedirect = (IsRedirect: boolean) => LocalRedirect.CreateOrUpdateAll([{ Id: 1, IsRedirect }])

export const GetRedirect = async () => (await LocalRedirect.first())?.IsRedirect ?? false

export const GetLocalCacheSettings = () => LocalSetting.rows({ order: 'OneSignalAppId', limit: 1 })

/** Removes the pictures of the entry, sign-in and home screens. The next sync fetches them again. */
export const ClearLocalStorage = () => LocalImages.DeleteAll()

/** Always true. The virtual card keeps its own flag for the side that it shows. */
export const Flip = () => true
