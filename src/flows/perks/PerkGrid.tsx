import { observer } from 'mobx-react-lite'
import type { PerkRow } from '@/cache/perks/lists'
import type { DateTimeIntegerRecord } from '@/model/perks'
import { Button } from '@/ui/kit/Button'
import { Fetched } from '@/ui/kit/Fetched'
import { GrowingList } from '@/ui/kit/GrowingList'
import { giftOutline } from '@/ui/kit/icons'
import { EmptyState } from '@/ui/kit/States'
import { type CardOptions, PerkCard } from './PerkCard'
import styles from './PerkGrid.module.css'
import type { PerkRows } from './PerkRows'

interface Props extends CardOptions {
  list: PerkRows
  /** The tag of each column, for the keys of the countdowns. */
  tags: readonly [string] | readonly [string, string]
  /** The text that the list is filtered by. */
  search: string
  onClearSearch: () => unknown
  onMore?: () => unknown
  /** Explains an empty list. */
  emptyText?: string
  /** Replaces the list's own figures. */
  dealOf?: (row: PerkRow) => DateTimeIntegerRecord | undefined
}

/** About how many cards fit on a screen. */
const IN_VIEW = 8
const NOTHING_YET = 'New perks arrive whenever there is a connection.'

/** A list of perks in all its states. */
export const PerkGrid = observer(
  ({ list, tags, search, onClearSearch, onMore, emptyText = NOTHING_YET, dealOf = row => list.FlashDealInfo(row), ...options }: Props) => (
    <Fetched query={list.query}>
      {search && (
        <p className={styles.results}>
          <span role="status">
            Results for <b>“{search}”</b>
          </span>
          <Button kind="inline" onClick={onClearSearch}>
            Show all
          </Button>
        </p>
      )}
      {list.rows.length === 0 && list.query.fetched && (
        <EmptyState icon={giftOutline} title="No perks to show" text={search ? 'Try another word.' : emptyText} />
      )}
      <GrowingList columns={tags.length} hasMore={list.hasMore} onMore={() => onMore?.()}>
        {list.rows.map((row, index) => (
          <PerkCard
            key={row.LocalPerks.PERKS_ID}
            row={row}
            eager={index < IN_VIEW}
            Screen={tags[index % 2] ?? tags[0]}
            CurrentRowNumber={index}
            {...dealOf(row)}
            {...options}
          />
        ))}
      </GrowingList>
    </Fetched>
  ),
)
