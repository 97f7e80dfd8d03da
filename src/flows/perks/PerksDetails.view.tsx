/*
 * Draws one perk from the screen's record: summary, redeemed panel, texts, shops and permit, with
 * SAVE and REDEEM in the page's footer. The screen decides what is over or stamped, and this view
 * turns those answers into disabled buttons and panels. Without a record, `NoPerk` takes the place
 * of the whole body.
 */
import { showShortDate } from '@/runtime/clock'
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
import { alreadyRedeemed, UNCONFIRMED } from './texts'

/**
 * An empty list gives false, so the panel's title is not drawn either. The names serve as React
 * keys and therefore have to differ from each other.
 */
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

  // Falsy while there is no perk and once it is redeemed; `PerkPage` then leaves out the footer's
  // box. A saved perk disables SAVE but can still be redeemed.
  const buttons = perk && !perk.isRedeemed && (
    <>
      <Button kind="secondary" disabled={perk.IsSaved || screen.isOver} onClick={screen.OnClickSave}>
        SAVE
      </Button>
      <Button disabled={screen.isOver} onClick={screen.OnClickRedeem}>
        REDEEM
      </Button>
    </>
  )
  // SHOW RECEIPT shares its handler with REDEEM. It is drawn only when `isOpen` is true, and that
  // makes `OnClickRedeem` skip the flash deal check and go straight to the transaction, even
  // offline or after the deal has ended.
  return (
    <PerkPage screen={screen} title="Perk details" footer={buttons}>
      <Fetched query={screen.PerkDetails}>
        {perk ? (
          <>
            <PerkSummary perk={perk} stamp={screen.stamp}>
              <span>
                <b className={styles.merchant}>{perk.MERCHANT_NAME}</b>{' '}
                <small className={styles.quiet}>Until {showShortDate(perk.DATE_END)}</small>
              </span>
            </PerkSummary>
            {perk.isRedeemed && (
              <Panel className={styles.redeemed}>
                <b>{alreadyRedeemed(perk.isFlashDeal)}</b>
                {perk.isOpen && <Button onClick={screen.OnClickRedeem}>SHOW RECEIPT</Button>}
                <p>Continue enjoying the TAVO Perks</p>
                <Button onClick={screen.OnClickPopularPerks}>VIEW POPULAR PERKS</Button>
              </Panel>
            )}
            {perk.isUnconfirmed && <p role="status">{UNCONFIRMED}</p>}
            <Expandable sections={screen.sections.map(({ title, text }) => ({ title, content: <Markup text={text} /> }))} />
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
