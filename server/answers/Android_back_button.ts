import { answer } from '@server/dispatch'
import { ServerDataSync } from '@/model/operations/Android_back_button'

/** The side module has no data to sync. */
export const answers = [answer(ServerDataSync, () => ({}))]
