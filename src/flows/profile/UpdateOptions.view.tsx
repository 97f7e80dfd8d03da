/*
 * Lays out the update menu together with a timeout listener. Going back opens `CardDetails`, with
 * `insteadOf` naming that same screen.
 */
import { view } from '@/runtime/view'
import { Page } from '@/ui/kit/Page'
import SetTimeout from '@/ui/shell/listeners/SetTimeout.view'
import UpdateMenu from '@/ui/shell/menus/UpdateMenu.view'
import { UpdateOptions } from './UpdateOptions'

export default view(UpdateOptions, screen => (
  <Page title="Update Profile" onBack={() => screen.open('CardDetails', {}, { insteadOf: 'CardDetails' })}>
    <UpdateMenu />
    <SetTimeout MainContainerID="app" />
  </Page>
))
