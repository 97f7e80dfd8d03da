import { text } from '../../model/fields'
import { Block } from '../../runtime/part'
import { onSync } from '../../sync/runner'

/** Tells its host how the background sync goes. The sync itself runs without it. */
export class OfflineDataSyncEvents extends Block(
  'Common',
  'OfflineDataSyncEvents',
  {},
  { OnSyncStart: [text()], OnSyncComplete: [text()], OnSyncError: [text(), text()] },
) {
  override OnInitialize() {
    this.whileHere(onSync({ start: this.OnSyncStart, complete: this.OnSyncComplete, error: this.OnSyncError }))
  }
}
