/*
 * Shows the article's text under a page title, using nothing from its screen object.
 */
import { view } from '@/runtime/view'
import { Page } from '@/ui/kit/Page'
import ArticleVII from '@/ui/shell/terms/ArticleVII.view'
import { UpdateProfileArticleVII } from './UpdateProfileArticleVII'

export default view(UpdateProfileArticleVII, () => (
  <Page title="Article VII">
    <ArticleVII />
  </Page>
))
