/*
 * Shows guests a fixed invitation to sign in, with the account actions and help links below it and
 * the tab bar at the bottom.
 */
import { view } from '@/runtime/view'
import { personOutline } from '@/ui/kit/icons'
import { PageContent } from '@/ui/kit/Page'
import { EmptyState } from '@/ui/kit/States'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import AccountActions from '@/ui/shell/menus/AccountActions.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'
import HelpLinks from '@/ui/shell/menus/HelpLinks.view'
import { UnverifiedHome } from './UnverifiedHome'

/**
 * The view takes no screen argument, since nothing on the page depends on state or input.
 */
export default view(UnverifiedHome, () => (
  <Baseframe_Layout title="Account" bottom={<BottomMenu4Column ActivePage="accounts" />}>
    <PageContent>
      <EmptyState icon={personOutline} title="Your account" text="Sign in to see your card and your points." />
      <AccountActions UserSkip />
      <HelpLinks />
    </PageContent>
  </Baseframe_Layout>
))
