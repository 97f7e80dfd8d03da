import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { DetailsPerksRec } from '@/model/perks'
import type { Part } from '@/runtime/part'
import { Stamped } from '@/ui/catalogue/Stamped'
import { Button, IconButton } from '@/ui/kit/Button'
import { closeOutline, giftOutline } from '@/ui/kit/icons'
import { PageContent } from '@/ui/kit/Page'
import { EmptyState } from '@/ui/kit/States'
import { Picture } from '@/ui/shell/content/Picture'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'
import PullupPrompt from '@/ui/shell/popups/PullupPrompt.view'
import type { GuestPrompt } from './GuestPrompt'
import styles from './PerkPage.module.css'

interface Props {
  screen: Part & { Guest?: GuestPrompt }
  title: ReactNode
  /** Controls before the close button. */
  actions?: ReactNode
  /** Stays above the tab bar: the page's main buttons. */
  footer?: ReactNode
  scrollKey?: string
  OnNetworkChanged?: () => unknown
  children: ReactNode
}

/** The page of a screen that opens over the perks tab. */
export const PerkPage = observer(({ screen, actions, footer, children, ...layout }: Props) => (
  <Baseframe_Layout
    {...layout}
    headerRight={
      <>
        {actions}
        <IconButton icon={closeOutline} label="Close" onClick={screen.back} />
      </>
    }
    bottom={
      <>
        {footer && <div className={styles.footer}>{footer}</div>}
        <BottomMenu4Column ActivePage="perks" />
      </>
    }
  >
    <PageContent>{children}</PageContent>
    {screen.Guest && <PullupPrompt isShow={screen.Guest.isDisplayPullup} OnClosePullupEvent={screen.Guest.close} />}
  </Baseframe_Layout>
))

/** A perk's picture and headlines at the top of a page. The children are more lines. */
export const PerkSummary = ({ perk, stamp, children }: { perk: DetailsPerksRec; stamp?: string; children?: ReactNode }) => (
  <>
    <Stamped stamp={stamp} className={styles.picture}>
      <Picture bytes={perk.PERKS_IMAGE_BINARY} />
    </Stamped>
    <div className={styles.headlines}>
      <h2>{perk.HEADLINE}</h2>
      <p>{perk.SUB_HEADLINE}</p>
      {children}
    </div>
  </>
)

/** For a perk that the phone does not have, or no longer has. */
export const NoPerk = ({ onBrowse }: { onBrowse: () => unknown }) => (
  <EmptyState icon={giftOutline} title="This perk is not available" text="It may have ended.">
    <Button kind="secondary" onClick={onBrowse}>
      VIEW POPULAR PERKS
    </Button>
  </EmptyState>
)
