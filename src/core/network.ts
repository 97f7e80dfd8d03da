import { isOnline } from '@/device/network'
import type { TextBooleanBooleanRecord } from '@/model/state'
import { OFFLINE } from '@/runtime/errors'

/** Whether there is a network, with the values for a popup. */
export function CheckNetworkConnection(): TextBooleanBooleanRecord {
  const IsConnected = isOnline()
  return { IsConnected, PopupHidden: IsConnected, ResponseMessage: IsConnected ? '' : OFFLINE }
}
