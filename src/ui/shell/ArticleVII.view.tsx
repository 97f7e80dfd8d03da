import { view } from '../../runtime/view'
import { ArticleVII } from './ArticleVII'
import HeaderBack from './HeaderBack.view'
import './ArticleVII.css'

export default view(ArticleVII, ({ GetDataAction: { status, value } }) => (
  <main className="article-page">
    <HeaderBack>Article VII</HeaderBack>
    <ol className="article" aria-busy={status === 'fetching'}>
      {[value.Out1, value.Out2, value.Out3].map((paragraph, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: three fixed places
        <li key={at}>{paragraph}</li>
      ))}
    </ol>
  </main>
))
