/*
 * Draws the branches under their cities in an overlay while isShow is true, and nothing otherwise.
 * A tap hands the branch's code to the block, and an empty list gets a notice.
 */
import { view } from '@/runtime/view'
import { locationOutline } from '@/ui/kit/icons'
import { PageOverlay } from '@/ui/kit/Page'
import { LinkRow, Rows } from '@/ui/kit/Rows'
import { EmptyState } from '@/ui/kit/States'
import { NearMePrompt } from './NearMePrompt'
import styles from './NearMePrompt.module.css'

/**
 * The city's name is the key of its section, so a city must not occur twice in LocationList.
 */
export default view(
  NearMePrompt,
  prompt =>
    prompt.isShow && (
      <PageOverlay title="Choose a branch" onClose={prompt.OnClickClose}>
        {prompt.LocationList.length === 0 && <EmptyState icon={locationOutline} title="No branches to show" />}
        {prompt.LocationList.map(({ Locations: { City, Mall } }) => (
          <section key={City} className={styles.city}>
            <h2>{City}</h2>
            <Rows>
              {Mall.map(({ Id, Name, BranchCode }) => (
                <LinkRow key={Id} icon={locationOutline} text={Name} onClick={() => prompt.OnClickMall(BranchCode)} />
              ))}
            </Rows>
          </section>
        ))}
      </PageOverlay>
    ),
)
