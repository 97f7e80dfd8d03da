import { view } from '@/runtime/view'
import { OfflineDataSyncEvents } from './OfflineDataSyncEvents'

export default view(OfflineDataSyncEvents, () => null)
