import { ArticleVIITexts } from '../../model/operations/member'
import { Block } from '../../runtime/part'

/** The article on personal data that members consent to, asked for anew at every opening. */
export class ArticleVII extends Block('Common', 'ArticleVII') {
  GetDataAction = this.data(ArticleVIITexts)
}
