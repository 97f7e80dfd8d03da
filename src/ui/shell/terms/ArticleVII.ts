import { ArticleVIITexts } from '@/model/operations/member'
import { Block } from '@/runtime/part'

/** The text of the article on personal data. It is fetched each time it is shown. */
export class ArticleVII extends Block('Common', 'ArticleVII') {
  GetDataAction = this.data(ArticleVIITexts)
}
