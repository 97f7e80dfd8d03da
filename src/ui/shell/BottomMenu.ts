import { text } from '../../model/fields'
import { Block } from '../../runtime/part'
import { openVirtualCard } from './virtualCard'

/** The tab bar of the card at the till, with two raised buttons: the member's virtual card and the journey. */
export class BottomMenu extends Block('Common', 'BottomMenu', { ActivePage: text() }) {
  VirtualCard() {
    return openVirtualCard(this)
  }
}
