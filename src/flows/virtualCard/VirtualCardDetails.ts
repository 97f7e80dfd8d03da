import { boolean, text } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { userId } from '@/runtime/member'
import { Block } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'

/** The card chooser of the virtual card. */
export class VirtualCardDetails extends Block(
  'Common',
  'VirtualCardDetails',
  {},
  { VirtualCardDetailsEvent: [text(), text(), text(), text(), text(), text(), text(), boolean(), text(), text(), boolean(), text()] },
) {
  GetUserCardsByCurrentUserId = this.query(limit => LocalUserCards.rows({ where: { UserId: userId() }, order: 'CardNumber', limit }), {
    follows: [LocalUserCards],
  })

  OnClick(card: LocalUserCardsRec) {
    const keepListOpen = false
    const isEmployee = card.EmployeeNo !== ''
    return this.VirtualCardDetailsEvent(
      card.NameOnCard,
      card.CardNumber,
      card.CardExpiry,
      card.CardType,
      card.Sequence,
      card.DOB,
      card.Gender,
      keepListOpen,
      card.EmployeeNo,
      card.CompanyNo,
      isEmployee,
      card.EmployeeStatus,
    )
  }
}
