import type { DetailsPerksRec } from '@/model/perks'
import { showDay } from '@/runtime/clock'
import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { Expandable } from '@/ui/kit/Expandable'
import { Fetched } from '@/ui/kit/Fetched'
import { Icon } from '@/ui/kit/Icon'
import { locationOutline } from '@/ui/kit/icons'
import { Panel } from '@/ui/kit/Page'
import { Markup } from '@/ui/shell/content/Markup'
import { NoPerk, PerkPage, PerkSummary } from './PerkPage'
import { PerksDetails } from './PerksDetails'
import styles from './PerksDetails.module.css'
import { alreadyRedeemed, STAMPS, statusStamp } from './texts'

const sectionsOf = ({ DESCRIPTION, HOW_TO_AVAIL, TERMS_CONDITION }: DetailsPerksRec) =>
  Object.entries({ Description: DESCRIPTION, 'How to avail': HOW_TO_AVAIL, 'Terms and conditions': TERMS_CONDITION })
    .filter(([, text]) => text !== '')
    .map(([title, text]) => ({ title, content: <Markup text={text} /> }))

const Locations = ({ names }: { names: readonly string[] }) =>
  names.length > 0 && (
    <Panel title="Available at">
      <ul className={styles.locations}>
        {names.map(name => (
          <li key={name}>
            <Icon icon={locationOutline} /> {name}
          </li>
        ))}
      </ul>
    </Panel>
  )

export default view(PerksDetails, screen => {
  const perk = screen.PerkDetails.value
  const isOver = screen.PerkStatus !== 0
  const buttons = perk && !perk.isRedeemed && (
    <>
      <Button kind="secondary" disabled={perk.IsSaved || isOver} onClick={screen.OnClickSave}>
        SAVE
      </Button>
      <Button disabled={isOver} onClick={screen.OnClickRedeem}>
        REDEEM
      </Button>
    </>
  )
  return (
    <PerkPage screen={screen} title="Perk details" footer={buttons}>
      <Fetched query={screen.PerkDetails}>
        {perk ? (
          <>
            <PerkSummary perk={perk} stamp={perk.isRedeemed ? STAMPS.redeemed : statusStamp(screen.PerkStatus)}>
              <span>
                <b className={styles.merchant}>{perk.MERCHANT_NAME}</b>{' '}
                <small className={styles.quiet}>Until {showDay(perk.DATE_END)}</small>
              </span>
            </PerkSummary>
            {perk.isRedeemed && (
              <Panel className={styles.redeemed}>
                <b>{alreadyRedeemed(perk.isFlashDeal)}</b>
                <p>Continue enjoying the TAVO Perks</p>
                <Button onClick={screen.OnClickPopularPerks}>VIEW POPULAR PERKS</Button>
              </Panel>
            )}
            <Expandable sections={sectionsOf(perk)} />
            <Locations names={screen.AvailableLocations.value} />
            <small className={styles.quiet}>{perk.DTI_PERMIT}</small>
          </>
        ) : (
          <NoPerk onBrowse={screen.OnClickPopularPerks} />
        )}
      </Fetched>
    </PerkPage>
  )
})
