import { view } from '@/runtime/view'
import { Page } from '@/ui/kit/Page'
import { PublishedPage } from '@/ui/shell/content/PublishedPage'
import { About } from './About'

export default view(About, screen => (
  <Page title="About My TAVO">
    <PublishedPage query={screen.GetAbout} />
  </Page>
))
