import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { LocalSetting } from '@/store/tables'

/** A layout without header and tab bar. */
export class LayoutBlank extends Block(
  'Common',
  'LayoutBlank',
  {},
  { OnSyncStart: [text()], OnSyncComplete: [text()], OnSyncError: [text(), text()] },
) {
  GetLocalSettings = this.query(limit => LocalSetting.rows({ limit }))
}
