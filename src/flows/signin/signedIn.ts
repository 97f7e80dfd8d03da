import { StoreUserInfo } from '../../core/member'
import { openScreen } from '../../runtime/navigation'
import { clearMember } from '../../session/signOut'
import { LocalUserInfoTempo } from '../../store/tables'

/**
 * The end of every sign-in: the server has opened the session, the phone now gets its member. Home opens also for
 * somebody who has pressed the back key meanwhile, and no way leads back into the sign-in.
 */
export async function welcome(member: Parameters<typeof StoreUserInfo>[0]): Promise<void> {
  await clearMember()
  await StoreUserInfo(member)
  await LocalUserInfoTempo.DeleteAll()
  await openScreen('Home', {}, { insteadOf: 'Login' })
}
