import { IonContent, IonRefresher, IonRefresherContent } from '@ionic/react'
import type { ReactNode } from 'react'
import { view } from '../../runtime/view'
import { Baseframe_Layout } from './Baseframe_Layout'
import OfflineDataSyncEvents from './OfflineDataSyncEvents.view'
import PushNotificationWrapper from './PushNotificationWrapper.view'
import './frame.css'

/** What a screen puts into its frame; the screen's body are the children. */
interface Slots {
  headerLeft?: ReactNode
  title?: ReactNode
  headerRight?: ReactNode
  /** Below the bar with the other three. */
  headerContent?: ReactNode
  children?: ReactNode
  bottom?: ReactNode
}

function Header({ headerLeft, title, headerRight, headerContent }: Slots) {
  const bar = headerLeft || title || headerRight
  if (!bar && !headerContent) return null
  return (
    <header className="frame-header">
      {bar && (
        <div className="frame-bar">
          <div>{headerLeft}</div>
          <div className="frame-title">{title}</div>
          <div>{headerRight}</div>
        </div>
      )}
      {headerContent}
    </header>
  )
}

export default view(Baseframe_Layout, (layout, slots: Slots) => (
  <div className="ion-page frame">
    {!layout.HideHeaderOnScroll && <Header {...slots} />}
    <IonContent>
      {layout.UsePullToRefresh && (
        <IonRefresher slot="fixed" onIonRefresh={layout.PullToRefresh}>
          <IonRefresherContent />
        </IonRefresher>
      )}
      {layout.HideHeaderOnScroll && <Header {...slots} />}
      {slots.children}
    </IonContent>
    <footer className="frame-bottom">{slots.bottom}</footer>
    <PushNotificationWrapper EnablePushNotifications={layout.GetLocalSettings.value[0]?.EnablePushNotifications ?? true} />
    <OfflineDataSyncEvents OnSyncStart={layout.OnSyncStart} OnSyncComplete={layout.OnSyncComplete} OnSyncError={layout.OnSyncError} />
  </div>
))
