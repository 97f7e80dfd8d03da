import { userId } from '@/runtime/member'
import { view } from '@/runtime/view'
import { Icon } from '@/ui/kit/Icon'
import { qrCodeOutline } from '@/ui/kit/icons'
import { BottomMenu } from './BottomMenu'
import { JourneyButton, RaisedButtons, TabBar, TabButton } from './TabBar'

export default view(BottomMenu, ({ ActivePage, open, VirtualCard }) => (
  <TabBar>
    <TabButton tab="home" ActivePage={ActivePage} open={open} />
    <TabButton tab="coupons" ActivePage={ActivePage} open={open} />
    <RaisedButtons>
      {userId() !== 0 && (
        <button type="button" aria-label="Virtual card" onClick={VirtualCard}>
          <Icon icon={qrCodeOutline} />
        </button>
      )}
      <JourneyButton open={open} />
    </RaisedButtons>
    <TabButton tab="offers" ActivePage={ActivePage} open={open} />
    <TabButton tab="accounts" ActivePage={ActivePage} open={open} />
  </TabBar>
))
