import { view } from '@/runtime/view'
import { Heading } from '@/ui/kit/FormPage'
import { Markup } from '@/ui/shell/content/Markup'
import { JourneyPage } from './JourneyPage'
import { JourneyTerms } from './JourneyTerms'
import styles from './JourneyTerms.module.css'

export default view(JourneyTerms, screen => (
  <JourneyPage onBack={screen.OnClickBack}>
    <Heading title="TERMS & CONDITIONS:" />
    <div className={styles.terms}>
      <Markup text={screen.Terms} />
    </div>
    <p className={styles.permit}>{screen.DTI}</p>
  </JourneyPage>
))
