import type { ReactNode } from 'react'
import { view } from '@/runtime/view'
import { Frame, Header } from '@/ui/kit/Frame'
import OfflineDataSyncEvents from '@/ui/shell/listeners/OfflineDataSyncEvents.view'
import PushNotificationWrapper from '@/ui/shell/listeners/PushNotificationWrapper.view'
import { Baseframe_Layout } from './Baseframe_Layout'

/** The screen's content comes as the children. */
interface Slots {
  headerLeft?: ReactNode
  title?: ReactNode
  headerRight?: ReactNode
  /** Shown below the header's bar. */
  headerContent?: ReactNode
  /** Gives the header the premium tier's colours. */
  premium?: boolean
  /** The content scrolls back to the top when this changes: pass the selected tab. */
  scrollKey?: string | number
  children?: ReactNode
  bottom?: ReactNode
}

export default view(Baseframe_Layout, (layout, slots: Slots) => {
  const header = (
    <Header left={slots.headerLeft} title={slots.title} right={slots.headerRight} premium={slots.premium}>
      {slots.headerContent}
    </Header>
  )
  return (
    <Frame
      header={!layout.HideHeaderOnScroll && header}
      footer={slots.bottom}
      scrollKey={slots.scrollKey}
      onRefresh={layout.UsePullToRefresh ? layout.OnPullToRefresh : undefined}
    >
      {layout.HideHeaderOnScroll && header}
      {slots.children}
      <PushNotificationWrapper EnablePushNotifications={layout.GetLocalSettings.value[0]?.EnablePushNotifications ?? true} />
      <OfflineDataSyncEvents OnSyncStart={layout.OnSyncStart} OnSyncComplete={layout.OnSyncComplete} OnSyncError={layout.OnSyncError} />
    </Frame>
  )
})
