import { view } from '../../runtime/view'
import { BottomMenu4Column } from './BottomMenu4Column'
import { TabButton } from './Tabs'

export default view(BottomMenu4Column, ({ ActivePage, open }) => (
  <nav className="tabs">
    <TabButton tab="home" ActivePage={ActivePage} open={open} />
    <TabButton tab="perks" ActivePage={ActivePage} open={open} />
    <TabButton tab="coupons" ActivePage={ActivePage} open={open} />
    <TabButton tab="accounts" ActivePage={ActivePage} open={open} />
  </nav>
))
