import type { ReactNode } from 'react'
import { view } from '@/runtime/view'
import { Frame } from '@/ui/kit/Frame'
import OfflineDataSyncEvents from '@/ui/shell/listeners/OfflineDataSyncEvents.view'
import PushNotificationWrapper from '@/ui/shell/listeners/PushNotificationWrapper.view'
import { LayoutBlank } from './LayoutBlank'

export default view(LayoutBlank, (layout, { children }: { children?: ReactNode }) => (
  <Frame>
    {children}
    <PushNotificationWrapper EnablePushNotifications={layout.GetLocalSettings.value[0]?.EnablePushNotifications ?? true} />
    <OfflineDataSyncEvents OnSyncStart={layout.OnSyncStart} OnSyncComplete={layout.OnSyncComplete} OnSyncError={layout.OnSyncError} />
  </Frame>
))
