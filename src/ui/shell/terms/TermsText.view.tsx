import { view } from '@/runtime/view'
import { PublishedPage } from '@/ui/shell/content/PublishedPage'
import { TermsText } from './TermsText'
import styles from './TermsText.module.css'

export default view(TermsText, ({ GetTerms }) => (
  <>
    <PublishedPage query={GetTerms} waitingText="Please wait. Getting data information." />
    <p className={styles.version}>Orla Merit Terms & Conditions Series of 2017 Version 02</p>
  </>
))
