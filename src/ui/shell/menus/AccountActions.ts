import { EventTrack } from '@/core/analytics'
import { boolean } from '@/model/fields'
import { userId } from '@/runtime/member'
import { openScreen } from '@/runtime/navigation'
import { Block } from '@/runtime/part'
import { LogoutCurrentUser } from '@/session/signOut'
import { openVirtualCard } from './virtualCard'

/** The actions on the account as a whole. `UserSkip` is for guests, who can only sign in. */
export class AccountActions extends Block('Common', 'AccountActions', { UserSkip: boolean() }, { DeactivateAccountEvent: [] }) {
  VirtualCard() {
    return openVirtualCard(this)
  }

  DeactivateAccount() {
    return this.DeactivateAccountEvent()
  }

  Logout() {
    EventTrack('Hygiene', 'OnTap Logout Link')
    return this.busy(async () => {
      // A guest has no session to end, and must reach the sign-in without a connection too.
      if (userId() !== 0) await LogoutCurrentUser()
      // Open the sign-in even if the member has left this screen meanwhile.
      await openScreen('Login')
    })
  }
}
