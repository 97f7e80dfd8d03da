import type { ReactNode } from 'react'
import { userId } from '@/runtime/member'
import { view } from '@/runtime/view'
import { IconButton } from '@/ui/kit/Button'
import { Frame, Header } from '@/ui/kit/Frame'
import { searchOutline, trophyOutline } from '@/ui/kit/icons'
import { Wordmark } from '@/ui/shell/content/Wordmark'
import OfflineDataSyncEvents from '@/ui/shell/listeners/OfflineDataSyncEvents.view'
import PushNotificationWrapper from '@/ui/shell/listeners/PushNotificationWrapper.view'
import BottomMenu from '@/ui/shell/menus/BottomMenu.view'
import { JourneyButton, RaisedButtons, TabBar, TabButton } from '@/ui/shell/menus/TabBar'
import styles from './blocks.module.css'
import * as blocks from './layouts'

interface Content {
  children?: ReactNode
}

export const HeaderMenu = view(blocks.HeaderMenu, (header, { children }: Content) => (
  <Header
    left={<IconButton icon={trophyOutline} label="Journey" onClick={() => header.open('StampsList')} />}
    title={<div className={styles.centred}>{children}</div>}
    right={<IconButton icon={searchOutline} label="Search" onClick={() => header.OnSearch()} />}
  />
))

export const BottomMenuNew = view(blocks.BottomMenuNew, ({ ActivePage, open }) => (
  <TabBar>
    <TabButton tab="home" ActivePage={ActivePage} open={open} disabled={userId() === 0} />
    <TabButton tab="coupons" ActivePage={ActivePage} open={open} />
    <RaisedButtons>
      <JourneyButton open={open} />
    </RaisedButtons>
    <TabButton tab="offers" ActivePage={ActivePage} open={open} />
    <TabButton tab="accounts" ActivePage={ActivePage} open={open} />
  </TabBar>
))

export const Layout = view(blocks.Layout, (layout, { children }: Content) => (
  <Frame
    header={
      <HeaderMenu>
        <Wordmark />
      </HeaderMenu>
    }
    footer={<BottomMenu ActivePage="home" />}
  >
    {children}
    <PushNotificationWrapper EnablePushNotifications={layout.GetLocalSettings.value[0]?.EnablePushNotifications ?? true} />
  </Frame>
))

const relaySync = (block: blocks.SyncEvents) => (
  <OfflineDataSyncEvents OnSyncStart={block.OnSyncStart} OnSyncComplete={block.OnSyncComplete} OnSyncError={block.OnSyncError} />
)

export const SyncEvents = view(blocks.SyncEvents, relaySync)

export const LayoutBlank_bak = view(blocks.LayoutBlank_bak, (layout, { children }: Content) => (
  <Frame>
    {children}
    {relaySync(layout)}
  </Frame>
))
