import { text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** The tab bar of the main screens. `ActivePage` is the key of the tab to highlight. */
export class BottomMenu4Column extends Block('Common', 'BottomMenu4Column', { ActivePage: text() }) {}
