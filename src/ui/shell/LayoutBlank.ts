import { text } from '../../model/fields'
import { Block } from '../../runtime/part'
import { LocalSetting } from '../../store/tables'

/** The frame of screens that fill the page by themselves. */
export class LayoutBlank extends Block(
  'Common',
  'LayoutBlank',
  {},
  { OnSyncStart: [text()], OnSyncComplete: [text()], OnSyncError: [text(), text()] },
) {
  GetLocalSettings = this.query(limit => LocalSetting.rows({ limit }), { limit: 50 })
}
