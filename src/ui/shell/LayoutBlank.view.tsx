import type { ReactNode } from 'react'
import { view } from '../../runtime/view'
import { LayoutBlank } from './LayoutBlank'
import OfflineDataSyncEvents from './OfflineDataSyncEvents.view'
import PushNotificationWrapper from './PushNotificationWrapper.view'
import './frame.css'

export default view(LayoutBlank, (layout, { children }: { children?: ReactNode }) => (
  <div className="ion-page frame">
    <main className="frame-page">{children}</main>
    <PushNotificationWrapper EnablePushNotifications={layout.GetLocalSettings.value[0]?.EnablePushNotifications ?? true} />
    <OfflineDataSyncEvents OnSyncStart={layout.OnSyncStart} OnSyncComplete={layout.OnSyncComplete} OnSyncError={layout.OnSyncError} />
  </div>
))
