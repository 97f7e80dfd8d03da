import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { onSync } from '@/sync/runner'

/** Passes the events of the background sync to its host. The sync runs without this block too. */
export class OfflineDataSyncEvents extends Block(
  'Common',
  'OfflineDataSyncEvents',
  {},
  { OnSyncStart: [text()], OnSyncComplete: [text()], OnSyncError: [text(), text()] },
) {
  override OnInitialize() {
    this.onLeave(onSync({ start: this.OnSyncStart, complete: this.OnSyncComplete, error: this.OnSyncError }))
  }
}
