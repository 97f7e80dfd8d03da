/** Actions and queries of screens that nothing on those screens uses. */
import { memberCards } from '@/core/cards'
import { appInfo, hardwareId } from '@/device/phone'
import { OnlineRenewal } from '@/flows/membership/OnlineRenewal'
import { PTScreen } from '@/flows/transfer/PTScreen'

/** The transfer form with an action that tells a developer which build runs on which phone. */
export class PTScreenWithDiagnosis extends PTScreen {
  Action1() {
    const { id, version, build } = appInfo()
    this.feedback('info', [version === '' ? 'False' : 'True', version, build, id, hardwareId(), version].join(' '))
  }
}

/** The renewal screen with its own list of the member's cards. It is read again whenever the pick is dropped. */
export class OnlineRenewalWithCards extends OnlineRenewal {
  GetLocalUserCardsByCurrentUserId = this.query(memberCards)

  override OnClickToggleInfoButton() {
    super.OnClickToggleInfoButton()
    this.GetLocalUserCardsByCurrentUserId.reload()
  }
}
