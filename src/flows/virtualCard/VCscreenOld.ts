import { secret } from '@/model/fields'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'

/** The older virtual card. Its code is made on the phone, and one tap turns it. */
export class VCscreenOld extends Screen('VirtualCard_old', 'VCscreenOld', { Link: secret(), tavocardno: secret() }) {
  GetUserCardsByCurrentUserId = this.query(limit => LocalUserCards.rows({ where: { UserId: userId() }, limit }))
  ShowCard = false
  IsFlipped = false

  get Card() {
    return this.GetUserCardsByCurrentUserId.value.find(({ CardNumber }) => CardNumber === this.tavocardno)
  }

  OnClickToggleInfoButton() {
    this.ShowCard = !this.ShowCard
    return this.GetUserCardsByCurrentUserId.refresh()
  }

  Flip() {
    this.IsFlipped = !this.IsFlipped
  }

  VirtualCardDetailsEvent(name: string, tavocardno: string) {
    return this.open('VCscreenOld', { tavocardno, Link: `${tavocardno}|${name}` }, { insteadOf: 'VCscreenOld' })
  }
}
