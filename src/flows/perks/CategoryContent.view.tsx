/*
 * Draws one category: its recommended perks on top, then a heading, then the grid of all its
 * perks. Both lists get their rows and countdown figures from the block, and taps go back to its
 * handlers. The button for the branch appears only when the branch has a name.
 */
import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { Fetched } from '@/ui/kit/Fetched'
import { location } from '@/ui/kit/icons'
import { CategoryContent } from './CategoryContent'
import styles from './CategoryContent.module.css'
import { categoryOf } from './categories'
import { PerkCard } from './PerkCard'
import { PerkGrid } from './PerkGrid'

/**
 * The tags “RECO-CAT” and “LOC-CAT-…” differ because a deal can be in both lists, and its
 * countdowns need separate keys. When FlashDealInfo gives undefined, the spread adds nothing and
 * the card of a flash deal shows a blank timer.
 */
export default view(CategoryContent, block => {
  const { RecommendedPerks: recommended, LocalPerks: all, NearBranch } = block
  const { IsDeviceOnline } = block
  return (
    <>
      <section className={styles.recommended}>
        <h2>Recommended</h2>
        <Fetched query={recommended.query}>
          {recommended.rows.length === 0 ? (
            <p>No perks to show</p>
          ) : (
            <ul>
              {recommended.rows.map(row => (
                <PerkCard
                  key={row.LocalPerks.PERKS_ID}
                  row={row}
                  eager
                  Screen="RECO-CAT"
                  IsDeviceOnline={IsDeviceOnline}
                  onTap={block.OnClickGet}
                  {...block.FlashDealInfo(recommended, row)}
                />
              ))}
            </ul>
          )}
        </Fetched>
      </section>
      <div className={styles.heading}>
        <h2>{categoryOf(block.CategoryId)?.title}</h2>
        {NearBranch.BRANCH_NAME && (
          <Button kind="link" icon={location} onClick={block.OnClickNearMe}>
            {NearBranch.BRANCH_NAME}
          </Button>
        )}
      </div>
      <PerkGrid
        IsDeviceOnline={IsDeviceOnline}
        onTap={block.OnClickImage}
        list={all}
        tags={['LOC-CAT-1', 'LOC-CAT-2']}
        search={block.Search}
        dealOf={row => block.FlashDealInfo(all, row)}
        onClearSearch={block.OnClearSearchEvent}
        onMore={block.OnScrollEndingPerks}
      />
    </>
  )
})
