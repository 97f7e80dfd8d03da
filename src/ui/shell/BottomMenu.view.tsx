import { IonIcon } from '@ionic/react'
import { qrCodeOutline, trophyOutline } from 'ionicons/icons'
import { userId } from '../../runtime/member'
import { view } from '../../runtime/view'
import { BottomMenu } from './BottomMenu'
import { TabButton } from './Tabs'

export default view(BottomMenu, ({ ActivePage, open, VirtualCard }) => (
  <nav className="tabs">
    <TabButton tab="home" ActivePage={ActivePage} open={open} />
    <TabButton tab="coupons" ActivePage={ActivePage} open={open} />
    <div className="tabs-raised">
      {userId() !== 0 && (
        <button type="button" aria-label="Virtual card" onClick={VirtualCard}>
          <IonIcon icon={qrCodeOutline} />
        </button>
      )}
      <button type="button" aria-label="Journey" disabled={userId() === 0} onClick={() => open('StampsList')}>
        <IonIcon icon={trophyOutline} />
      </button>
    </div>
    <TabButton tab="offers" ActivePage={ActivePage} open={open} />
    <TabButton tab="accounts" ActivePage={ActivePage} open={open} />
  </nav>
))
