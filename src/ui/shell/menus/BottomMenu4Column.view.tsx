import { view } from '@/runtime/view'
import { BottomMenu4Column } from './BottomMenu4Column'
import { TabBar, TabButton } from './TabBar'

export default view(BottomMenu4Column, ({ ActivePage, open }) => (
  <TabBar>
    <TabButton tab="home" ActivePage={ActivePage} open={open} />
    <TabButton tab="perks" ActivePage={ActivePage} open={open} />
    <TabButton tab="coupons" ActivePage={ActivePage} open={open} />
    <TabButton tab="accounts" ActivePage={ActivePage} open={open} />
  </TabBar>
))
