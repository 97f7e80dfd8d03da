/*
 * Draws the older points summary on a plain Page, sharing HistoryTabs with the newer screen. Only
 * olderWording makes the rows differ: dates stay as sent and receivers appear without a name.
 */
import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { Page } from '@/ui/kit/Page'
import { HistoryTabs } from './HistoryTabs'
import { olderWording } from './lines'
import { TransactionHistory_BAK } from './TransactionHistory_BAK'

export default view(TransactionHistory_BAK, screen => (
  <Page
    title="Points Summary"
    scrollKey={screen.ActiveTab}
    footer={
      <Button kind="secondary" onClick={screen.OnClickFullTransactions}>
        FULL TRANSACTIONS
      </Button>
    }
  >
    <HistoryTabs screen={screen} wording={olderWording} />
  </Page>
))
