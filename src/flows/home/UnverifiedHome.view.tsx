import { IonIcon } from '@ionic/react'
import { personCircleOutline } from 'ionicons/icons'
import { view } from '../../runtime/view'
import AccountActions from '../../ui/shell/AccountActions.view'
import Baseframe_Layout from '../../ui/shell/Baseframe_Layout.view'
import BottomMenu4Column from '../../ui/shell/BottomMenu4Column.view'
import { UnverifiedHome } from './UnverifiedHome'
import './UnverifiedHome.css'

export default view(UnverifiedHome, () => (
  <Baseframe_Layout bottom={<BottomMenu4Column ActivePage="accounts" />}>
    <div className="guest-account">
      <IonIcon aria-hidden icon={personCircleOutline} />
      <h1>Your account</h1>
      <p>Sign in to see your card and your points, and to keep the coupons and perks that you like.</p>
      <AccountActions UserSkip />
    </div>
  </Baseframe_Layout>
))
