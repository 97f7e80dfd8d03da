import { isOnline } from '../device/network'
import type { TextBooleanBooleanRecord } from '../model/state'
import { OFFLINE } from '../runtime/errors'

/** Whether there is a network, in the form in which a popup takes it. */
export function CheckNetworkConnection(): TextBooleanBooleanRecord {
  const IsConnected = isOnline()
  return { IsConnected, PopupHidden: IsConnected, ResponseMessage: IsConnected ? '' : OFFLINE }
}
