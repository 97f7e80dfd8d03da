import type { ReactNode } from 'react'
import { userId } from '@/runtime/member'
import type { ScreenName } from '@/runtime/screens'
import { Icon } from '@/ui/kit/Icon'
import {
  gift,
  giftOutline,
  home,
  homeOutline,
  person,
  personOutline,
  pricetag,
  pricetagOutline,
  ticket,
  ticketOutline,
  trophyOutline,
} from '@/ui/kit/icons'
import styles from './TabBar.module.css'

interface Tab {
  readonly label: string
  readonly icon: string
  readonly active: string
  readonly screen: ScreenName
}

/** The tabs by the keys that screens pass as `ActivePage`. */
const TABS = {
  home: { label: 'Home', icon: homeOutline, active: home, screen: 'Home' },
  perks: { label: 'Perks', icon: giftOutline, active: gift, screen: 'PerksHomepage' },
  coupons: { label: 'Coupons', icon: ticketOutline, active: ticket, screen: 'Coupons' },
  offers: { label: 'Offers', icon: pricetagOutline, active: pricetag, screen: 'Offers' },
  accounts: { label: 'Account', icon: personOutline, active: person, screen: 'CardDetails' },
} as const satisfies Record<string, Tab>

export const TabBar = ({ children }: { children: ReactNode }) => <nav className={styles.tabs}>{children}</nav>

/** The round buttons in the middle of a tab bar. */
export const RaisedButtons = ({ children }: { children: ReactNode }) => <div className={styles.tabsRaised}>{children}</div>

interface TabProps {
  tab: keyof typeof TABS
  ActivePage: string
  open: (name: ScreenName) => void
  disabled?: boolean
}

/** One tab of a bottom bar. A tap opens its screen, also when that screen is already shown. */
export function TabButton({ tab, ActivePage, open, disabled }: TabProps) {
  const { label, icon, active, screen } = TABS[tab]
  const isActive = ActivePage.toLowerCase() === tab
  return (
    <button
      type="button"
      className={styles.tab}
      disabled={disabled}
      aria-current={isActive ? 'page' : undefined}
      onClick={() => open(tab === 'accounts' && userId() === 0 ? 'UnverifiedHome' : screen)}
    >
      <Icon icon={isActive ? active : icon} />
      {label}
    </button>
  )
}

export const JourneyButton = ({ open }: Pick<TabProps, 'open'>) => (
  <button type="button" aria-label="Journey" disabled={userId() === 0} onClick={() => open('StampsList')}>
    <Icon icon={trophyOutline} />
  </button>
)
