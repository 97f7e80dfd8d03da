import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { openVirtualCard } from './virtualCard'

/** The tab bar of the virtual card screen, with two raised buttons: the card and the journey. */
export class BottomMenu extends Block('Common', 'BottomMenu', { ActivePage: text() }) {
  VirtualCard() {
    return openVirtualCard(this)
  }
}
