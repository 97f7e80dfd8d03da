import { EventTrack } from '../../core/analytics'
import { boolean } from '../../model/fields'
import { openScreen } from '../../runtime/navigation'
import { Block } from '../../runtime/part'
import { LogoutCurrentUser } from '../../session/signOut'
import { openVirtualCard } from './virtualCard'

/** What a member can do with the account as a whole. `UserSkip` is for guests: all they can do is sign in. */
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
      await LogoutCurrentUser()
      // Also for somebody who has gone elsewhere meanwhile.
      await openScreen('Login')
    })
  }
}
