/*
 * Draws the card header, the four tabs and the rows of a points history for whichever screen
 * object is passed in. Picking a card calls the screen's GetHistory and picking a tab calls
 * TabsOnTabChange; both components are observers, so they draw again when History or ActiveTab
 * changes. The rows come from linesOf as finished texts, with the wording deciding how dates,
 * places and receivers are written.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import CardTitle from '@/ui/cards/CardTitle.view'
import { classes } from '@/ui/kit/classes'
import { GrowingList } from '@/ui/kit/GrowingList'
import { Icon } from '@/ui/kit/Icon'
import { bagHandleOutline, giftOutline, receiptOutline, swapHorizontalOutline } from '@/ui/kit/icons'
import { EmptyState, FailedState } from '@/ui/kit/States'
import { Tabs } from '@/ui/kit/Tabs'
import { Loading } from '@/ui/kit/Waiting'
import type { CardHistory } from './CardHistory'
import styles from './HistoryTabs.module.css'
import { emptyTextOf, type Line, linesOf, TABS, type Wording } from './lines'

/**
 * Used both as the first limit and as the growth for each further step.
 */
const ROWS_PER_STEP = 30
const ICONS = { earning: bagHandleOutline, redemption: giftOutline, transfer: swapHorizontalOutline }

const Row = ({ kind, date, amount, what, points, isMinus }: Line) => (
  <li className={classes(styles.row, isMinus && styles.minus)}>
    <Icon icon={ICONS[kind]} />
    <span className={styles.when}>
      <span>{date}</span>
      {amount && <b>{amount}</b>}
    </span>
    <span className={styles.what}>
      <span>{what}</span>
      <b>{points}</b>
    </span>
  </li>
)

/**
 * Asks only for the members used here, so both TransactionHistory and TransactionHistory_BAK fit
 * without sharing a base class of their own.
 */
interface Props {
  screen: {
    readonly History: CardHistory | undefined
    readonly ActiveTab: number
    GetHistory(CardNumber: string): unknown
    TabsOnTabChange(ActiveTab: number): unknown
  }
  wording: Wording
}

/**
 * The limit is local state. HistoryTabs gives this component a key of card number and tab, so
 * changing either one mounts it afresh and the list starts at 30 rows again.
 */
const TabContent = observer(({ screen, history, wording }: Props & { history: CardHistory }) => {
  const [limit, setLimit] = useState(ROWS_PER_STEP)
  const lines = linesOf(history, screen.ActiveTab, limit, wording)
  // No lines means no answer yet, which is not the same as an empty answer: a Problem shows the
  // failure with a retry for the same card, otherwise the wait goes on.
  if (!lines)
    return history.Problem ? <FailedState text={history.Problem} onRetry={() => screen.GetHistory(history.CardNumber)} /> : <Loading />
  if (lines.length === 0) return <EmptyState icon={receiptOutline} title={emptyTextOf(history, screen.ActiveTab)} />
  // A full list suggests that more rows exist. With 45 rows the limit of 30 is reached, the next
  // limit of 60 yields 45, and growing stops. With exactly 30 rows one extra step adds nothing and
  // then ends it.
  return (
    <div className={styles.rows}>
      <GrowingList hasMore={lines.length === limit} onMore={() => setLimit(limit + ROWS_PER_STEP)}>
        {lines.map((line, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: rows have no key, and never move
          <Row key={at} {...line} />
        ))}
      </GrowingList>
    </div>
  )
})

/** The card header and the four tabs of its history. */
export const HistoryTabs = observer(({ screen, wording }: Props) => (
  <>
    <CardTitle
      AddCardVisibility={false}
      RemoveBttnVisiblity={false}
      OnGetUserCardEvent={screen.GetHistory}
      OnChangeCardItemEvent={screen.GetHistory}
    />
    <div className={styles.tabs}>
      <Tabs label="Kind of transaction" tabs={TABS} value={screen.ActiveTab} onChange={screen.TabsOnTabChange} />
    </div>
    {screen.History && (
      <TabContent key={`${screen.History.CardNumber} ${screen.ActiveTab}`} screen={screen} history={screen.History} wording={wording} />
    )}
  </>
))
