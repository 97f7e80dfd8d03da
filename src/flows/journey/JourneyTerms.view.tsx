import { view } from '@/runtime/view'
import { Markup } from '@/ui/shell/content/Markup'
import { JourneyPage } from './JourneyPage'
import { JourneyTerms } from './JourneyTerms'
import styles from './JourneyTerms.module.css'

export default view(JourneyTerms, screen => (
  <JourneyPage onBack={screen.OnClickBack}>
    <h1 className={styles.heading}>TERMS & CONDITIONS:</h1>
    <div className={styles.terms}>
      <Markup text={screen.Terms} />
    </div>
    <p className={styles.permit}>{screen.DTI}</p>
  </JourneyPage>
))
