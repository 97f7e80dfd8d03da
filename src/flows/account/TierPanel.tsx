/*
 * Shows the tier status as a progress bar, or a waiting panel with a retry while there is none.
 * The screen supplies the status, the fetching flag and the problem text, and the order of the
 * checks in `TierPanel` decides which of them wins.
 */
import { observer } from 'mobx-react-lite'
import { showFigure } from '@/core/figures'
import { Button } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import type { CardDetails } from './CardDetails'
import type { TierStatus } from './cardTexts'
import styles from './TierPanel.module.css'

/**
 * The browser caps `value` at `max`, so 160,000 of 150,000 draws a full bar. A converted card has
 * an empty title and gets no heading.
 */
const Progress = ({ title, text, amount, threshold }: TierStatus) => (
  <section className={styles.tier}>
    {title && <h2>{title}</h2>}
    <div className={styles.bar}>
      <progress aria-label="Total spending" max={threshold} value={amount} />
      <span>{showFigure(threshold)}</span>
    </div>
    <p>{text}</p>
  </section>
)

/** The progress towards the premium tier, or towards its renewal. While it waits it keeps its place, so the links below do not jump. */
export const TierPanel = observer(({ screen }: { screen: CardDetails }) => {
  // A known status goes first, so a later fetch or problem does not replace it.
  if (screen.Status) return <Progress {...screen.Status} />
  // Nothing is under way and nothing failed, so this card has no status to show.
  if (!screen.isFetchingData.ForTotalSpending && screen.SpendingProblem === '') return null
  return (
    <section className={classes(styles.tier, styles.waiting)} role="status">
      <h2>Orla Vadidevi</h2>
      <p>{screen.SpendingProblem || 'Getting your total spending...'}</p>
      {screen.SpendingProblem && (
        <Button kind="inline" onClick={screen.RetryStatus}>
          Try again
        </Button>
      )}
    </section>
  )
})
