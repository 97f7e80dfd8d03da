/*
 * Lists the purchases behind a card's stamps, with branch, time and peso amount, or a note when
 * there are none. Fetched wraps both cases and follows the history query. The row key joins date,
 * branch and amount.
 */
import { showPesos } from '@/core/figures'
import { showDateAndTime } from '@/runtime/clock'
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { footstepsOutline } from '@/ui/kit/icons'
import { Rows, ValueRow } from '@/ui/kit/Rows'
import { EmptyState } from '@/ui/kit/States'
import { JourneyPage } from './JourneyPage'
import { MilestoneHistory } from './MilestoneHistory'

export default view(MilestoneHistory, screen => {
  // This is read before Fetched is drawn, so the query's value must hold a History with a list
  // even while no answer has come.
  const purchases = screen.GetStampHistoryByCardnum.value.History.ResponseData
  return (
    <JourneyPage title="Track your TAVO Journey" onBack={screen.OnClickBack}>
      <Fetched query={screen.GetStampHistoryByCardnum}>
        {purchases.length === 0 ? (
          <EmptyState icon={footstepsOutline} title="Sorry, you dont have any transaction." />
        ) : (
          <Rows title="Purchases that earned a stamp">
            {purchases.map(({ BranchName, TransDate, TransAmount }) => (
              <ValueRow key={`${TransDate} ${BranchName} ${TransAmount}`} label={BranchName} note={showDateAndTime(TransDate)}>
                {showPesos(TransAmount)}
              </ValueRow>
            ))}
          </Rows>
        )}
      </Fetched>
    </JourneyPage>
  )
})
