import { ExpiredForThreeYrs, NearlyExpiring } from '@/model/operations/member'
import { callServer } from '@/runtime/server'

/** How many months before its expiry a card can be renewed. */
export const GetNearlyExpiring = async () => (await callServer(NearlyExpiring, {})).OutMonth

/** After how many years an expired card can no longer be renewed. */
export const GetExpiredForThreeYrs = async () => (await callServer(ExpiredForThreeYrs, {})).OutParam
