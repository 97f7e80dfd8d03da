import { view } from '@/runtime/view'
import { Icon } from '@/ui/kit/Icon'
import { personCircleOutline } from '@/ui/kit/icons'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import AccountActions from '@/ui/shell/menus/AccountActions.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'
import HelpLinks from '@/ui/shell/menus/HelpLinks.view'
import { UnverifiedHome } from './UnverifiedHome'
import styles from './UnverifiedHome.module.css'

export default view(UnverifiedHome, () => (
  <Baseframe_Layout bottom={<BottomMenu4Column ActivePage="accounts" />}>
    <div className={styles.guestAccount}>
      <Icon icon={personCircleOutline} />
      <h1>Your account</h1>
      <p>Sign in to see your card and your points, and to keep the coupons and perks that you like.</p>
      <AccountActions UserSkip />
    </div>
    <div className={styles.help}>
      <HelpLinks />
    </div>
  </Baseframe_Layout>
))
