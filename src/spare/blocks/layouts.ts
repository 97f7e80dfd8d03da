import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { LocalSetting } from '@/store/tables'
import { OfflineDataSyncEvents } from '@/ui/shell/listeners/OfflineDataSyncEvents'

/** The older layout of the main screens. It has no side menu, no device check and no idle sign-out. */
export class Layout extends Block('Common', 'Layout') {
  GetLocalSettings = this.query(limit => LocalSetting.rows({ limit }))
}

/** The older `LayoutBlank`. It does not handle notifications. */
export class LayoutBlank_bak extends Block('Common', 'LayoutBlank_bak', {}, OfflineDataSyncEvents.events) {}

export class SyncEvents extends Block('Common', 'SyncEvents', {}, OfflineDataSyncEvents.events) {}

/** The header of `Layout`. Its children stand in the middle. */
export class HeaderMenu extends Block('Common', 'HeaderMenu', {}, { OnSearch: [] }) {}

/** `BottomMenu` without the virtual card's button. Guests cannot use its Home tab. */
export class BottomMenuNew extends Block('Common', 'BottomMenuNew', { ActivePage: text() }) {}
