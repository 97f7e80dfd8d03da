/** Actions and queries of screens that nothing on those screens uses. */
import { memberCards } from '@/core/cards'
import { OnlineRenewal } from '@/flows/membership/OnlineRenewal'
import { CategoryContent } from '@/flows/perks/CategoryContent'

/** A category with the action of a "get" button. */
export class CategoryContentWithGet extends CategoryContent {
  OnClickGet(PerksId: number) {
    return this.OnClickImage(PerksId)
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
