import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { location } from '@/ui/kit/icons'
import { CategoryContent } from './CategoryContent'
import styles from './CategoryContent.module.css'
import { categoryOf } from './categories'
import { PerkCard } from './PerkCard'
import { PerkGrid } from './PerkGrid'

export default view(CategoryContent, block => {
  const { RecommendedPerks: recommended, LocalPerks: all, NearBranch } = block
  const cards = { IsDeviceOnline: block.IsDeviceOnline, onTap: block.OnClickImage }
  return (
    <>
      {recommended.rows.length > 0 && (
        <section className={styles.recommended}>
          <h2>Recommended</h2>
          <ul>
            {recommended.rows.map(row => (
              <PerkCard
                key={row.LocalPerks.PERKS_ID}
                row={row}
                eager
                Screen="RECO-CAT"
                {...block.FlashDealInfo(recommended, row)}
                {...cards}
              />
            ))}
          </ul>
        </section>
      )}
      <div className={styles.heading}>
        <h2>{categoryOf(block.CategoryId)?.title}</h2>
        {NearBranch.BRANCH_NAME && (
          <Button kind="link" icon={location} onClick={block.OnClickNearMe}>
            {NearBranch.BRANCH_NAME}
          </Button>
        )}
      </div>
      <PerkGrid
        {...cards}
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
