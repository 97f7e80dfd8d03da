import { IonIcon } from '@ionic/react'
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
} from 'ionicons/icons'
import { userId } from '../../runtime/member'
import type { ScreenName } from '../../runtime/navigation'
import './Tabs.css'

interface Tab {
  readonly label: string
  readonly icon: string
  readonly active: string
  readonly screen: ScreenName
}

/** The main screens, by the keys with which screens name their own tab. */
const TABS = {
  home: { label: 'Home', icon: homeOutline, active: home, screen: 'Home' },
  perks: { label: 'Perks', icon: giftOutline, active: gift, screen: 'PerksHomepage' },
  coupons: { label: 'Coupons', icon: ticketOutline, active: ticket, screen: 'Coupons' },
  offers: { label: 'Offers', icon: pricetagOutline, active: pricetag, screen: 'Offers' },
  accounts: { label: 'Account', icon: personOutline, active: person, screen: 'CardDetails' },
} as const satisfies Record<string, Tab>

/** One tab of a bottom bar. It opens its screen anew, also when that is the one on show. */
export function TabButton({ tab, ActivePage, open }: { tab: keyof typeof TABS; ActivePage: string; open: (name: ScreenName) => void }) {
  const { label, icon, active, screen } = TABS[tab]
  const isActive = ActivePage.toLowerCase() === tab
  return (
    <button
      type="button"
      className="tab"
      aria-current={isActive ? 'page' : undefined}
      onClick={() => open(tab === 'accounts' && userId() === 0 ? 'UnverifiedHome' : screen)}
    >
      <IonIcon icon={isActive ? active : icon} />
      {label}
    </button>
  )
}
