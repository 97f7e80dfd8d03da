import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { ArticleVII } from './ArticleVII'
import styles from './ArticleVII.module.css'

export default view(ArticleVII, ({ GetDataAction }) => {
  const { Out1, Out2, Out3 } = GetDataAction.value
  return (
    <Fetched query={GetDataAction}>
      <ol className={styles.article}>
        <li>{Out1}</li>
        <li>{Out2}</li>
        <li>{Out3}</li>
      </ol>
    </Fetched>
  )
})
