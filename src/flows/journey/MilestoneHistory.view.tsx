import { showDateAndTime } from '@/runtime/clock'
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { Heading } from '@/ui/kit/FormPage'
import { footstepsOutline } from '@/ui/kit/icons'
import { Rows } from '@/ui/kit/Rows'
import { EmptyState } from '@/ui/kit/States'
import { JourneyPage } from './JourneyPage'
import { MilestoneHistory } from './MilestoneHistory'
import styles from './MilestoneHistory.module.css'

const pesos = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'PHP', currencyDisplay: 'code' })

export default view(MilestoneHistory, screen => {
  const purchases = screen.GetStampHistoryByCardnum.value.History.ResponseData
  return (
    <JourneyPage onBack={screen.OnClickBack}>
      <Heading title="Track your TAVO Journey">Each of these purchases earned a stamp.</Heading>
      <Fetched query={screen.GetStampHistoryByCardnum}>
        {purchases.length === 0 ? (
          <EmptyState icon={footstepsOutline} title="Sorry, you dont have any transaction." />
        ) : (
          <Rows>
            {purchases.map(({ BranchName, TransDate, TransAmount }) => (
              <div key={`${TransDate} ${BranchName} ${TransAmount}`} className={styles.purchase}>
                <span>
                  {BranchName}
                  <small>{showDateAndTime(TransDate)}</small>
                </span>
                <b>{pesos.format(TransAmount)}</b>
              </div>
            ))}
          </Rows>
        )}
      </Fetched>
    </JourneyPage>
  )
})
