/*
 * Lays out the points summary in the app's base frame, with the history tabs as content and the
 * button for full transactions in the footer. It keeps no state: the tab, the history and the
 * handlers all come from the TransactionHistory screen. The wording passed here shows dates in the
 * twelve-hour form and names the branch, where the older screen shows the establishment.
 */
import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { BackButton } from '@/ui/kit/Frame'
import { PageContent, PageFooter } from '@/ui/kit/Page'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import { HistoryTabs } from './HistoryTabs'
import { wording } from './lines'
import { TransactionHistory } from './TransactionHistory'
import styles from './TransactionHistory.module.css'

export default view(TransactionHistory, screen => (
  <Baseframe_Layout
    headerLeft={<BackButton />}
    title="Points Summary"
    scrollKey={screen.ActiveTab}
    bottom={
      <PageFooter>
        <Button kind="secondary" className={styles.full} onClick={screen.OnClickFullTransactions}>
          FULL TRANSACTIONS
        </Button>
        <p className={styles.note}>Points will be credited 7-10 working days after date of transaction</p>
      </PageFooter>
    }
  >
    <PageContent>
      <HistoryTabs screen={screen} wording={wording} />
    </PageContent>
  </Baseframe_Layout>
))
