import { text } from '@/model/fields'
import { operation } from '@/model/operation'

/** The side module's one operation. The app's own module has another of the same name. */
export const ServerDataSync = operation('ServerDataSync', { SyncUnit: text() }, {}, 'Android_back_button')
