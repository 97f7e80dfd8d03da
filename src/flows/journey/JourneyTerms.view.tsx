/*
 * Shows the promotion's terms as markup with the permit line as plain text below; both ways back
 * use the screen's own handler.
 */
import { view } from '@/runtime/view'
import { Markup } from '@/ui/shell/content/Markup'
import { JourneyPage } from './JourneyPage'
import { JourneyTerms } from './JourneyTerms'
import styles from './JourneyTerms.module.css'

export default view(JourneyTerms, screen => (
  <JourneyPage title="TERMS & CONDITIONS:" onBack={screen.OnClickBack}>
    <div className={styles.terms}>
      <Markup text={screen.Terms} />
    </div>
    <p className={styles.permit}>{screen.DTI}</p>
  </JourneyPage>
))
