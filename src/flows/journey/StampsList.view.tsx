/*
 * Shows running and redeemed promotions as two grids of picture buttons under one pair of tabs.
 * The screen owns the active tab and both queries; a grid gets its rows and a callback, and hands
 * back the id of the promotion that was pressed. The redeemed grid stands inside two Fetched
 * wrappers, because its list is refreshed after the ongoing one. The prompt stands outside both,
 * so neither query's state hides it.
 */
import type { ClaimedPromoRec, PromoRec } from '@/model/operations/journey'
import { showLongDate, showPeriod } from '@/runtime/clock'
import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import { airplaneOutline, ribbonOutline } from '@/ui/kit/icons'
import { EmptyState } from '@/ui/kit/States'
import { Tabs } from '@/ui/kit/Tabs'
import { Picture } from '@/ui/shell/content/Picture'
import PullupPrompt from '@/ui/shell/popups/PullupPrompt.view'
import { JourneyPage } from './JourneyPage'
import { StampsList } from './StampsList'
import styles from './StampsList.module.css'

/**
 * The empty note is meant for an answer without rows. A list that could not be fetched is the
 * business of the Fetched around this grid, so keep the grid inside it.
 */
const Ongoing = ({ promos, onOpen }: { promos: readonly PromoRec[]; onOpen: (id: string, description: string) => unknown }) =>
  promos.length === 0 ? (
    <EmptyState icon={airplaneOutline} title="There are no current ongoing stamps." />
  ) : (
    <ul className={styles.grid}>
      {promos.map(promo => (
        <li key={promo.PROMO_ID} className={styles.card}>
          <button type="button" onClick={() => onOpen(promo.PROMO_ID, promo.DESCRIPTION)}>
            <Picture bytes={promo.PROMO_IMG_BINARY} className={styles.picture} />
            <b>{promo.TITLE}</b>
          </button>
          <small>{showPeriod(promo.PROMO_START_DATE, promo.PROMO_END_DATE)}</small>
        </li>
      ))}
    </ul>
  )

/**
 * The key joins promotion and card, because two cards may have redeemed the same promotion and its
 * id would then repeat. Without a completion date the filter drops the empty text, and the note
 * reads "Redeemed" with no colon after it.
 */
const Redeemed = ({ promos, onOpen }: { promos: readonly ClaimedPromoRec[]; onOpen: (id: number) => unknown }) =>
  promos.length === 0 ? (
    <EmptyState icon={ribbonOutline} title="You haven't claimed any promo yet." />
  ) : (
    <ul className={styles.grid}>
      {promos.map(promo => (
        <li key={`${promo.PromoId} ${promo.CardNumber}`} className={styles.card}>
          <button type="button" className={styles.redeemed} onClick={() => onOpen(promo.PromoId)}>
            <Picture bytes={promo.PromoImg} className={styles.picture} />
            <b>{promo.Title}</b>
            <small>{['Redeemed', showLongDate(promo.CompletedDate)].filter(Boolean).join(': ')}</small>
          </button>
        </li>
      ))}
    </ul>
  )

/**
 * Tab 0 is the ongoing list, and another value shows the redeemed one. The labels must keep the
 * order of TAB_PAGES in the screen, which reports pages by the same index.
 */
export default view(StampsList, screen => (
  <JourneyPage
    title="TAVO Journey"
    tabs={<Tabs label="Promotions" tabs={['Ongoing', 'Redeemed']} value={screen.ActiveTab} onChange={screen.TabsOnTabChange} />}
  >
    <Fetched query={screen.PromoList}>
      {screen.ActiveTab === 0 ? (
        <Ongoing promos={screen.PromoList.value} onOpen={screen.RedirectToTavoCircle} />
      ) : (
        <Fetched query={screen.ClaimedPromoList}>
          <Redeemed promos={screen.ClaimedPromoList.value} onOpen={screen.RedirectToClaimedJourney} />
        </Fetched>
      )}
    </Fetched>
    <PullupPrompt isShow={screen.PullupPrompt.Display} OnClosePullupEvent={screen.OnClosePullup} />
  </JourneyPage>
))
