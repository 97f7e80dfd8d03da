/*
 * Draws just the update menu; the popups over it come from UpdateOptionsSQ.
 */
import { view } from '@/runtime/view'
import { Page } from '@/ui/kit/Page'
import UpdateMenu from '@/ui/shell/menus/UpdateMenu.view'
import { UpdateOptionsSQ } from './UpdateOptionsSQ'

export default view(UpdateOptionsSQ, () => (
  <Page title="Update Profile">
    <UpdateMenu />
  </Page>
))
