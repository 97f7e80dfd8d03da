/*
 * Draws the selected card's circle, its reward and the voucher. The card query is the outer gate
 * and the milestones the inner one, while the picker stands before both and stays in place as
 * another card loads. Reward moves from the claim button to the banner and on to the redeemed
 * note, led by JourneyDetails and RedeemViolator. The voucher lies outside both gates and appears
 * when a redemption sets RedeemPopup.
 */
import { observer } from 'mobx-react-lite'
import type { JourneyDetails } from '@/model/journey'
import { showLongDate } from '@/runtime/clock'
import { userId } from '@/runtime/member'
import { view } from '@/runtime/view'
import CardTitlePlain from '@/ui/cards/CardTitlePlain.view'
import { Button } from '@/ui/kit/Button'
import { Fetched } from '@/ui/kit/Fetched'
import { Icon } from '@/ui/kit/Icon'
import { airplane, airplaneOutline, documentTextOutline, footstepsOutline } from '@/ui/kit/icons'
import { Dialog } from '@/ui/kit/Layer'
import { LinkRow, Rows, ValueRow } from '@/ui/kit/Rows'
import { EmptyState } from '@/ui/kit/States'
import { JourneyPage } from './JourneyPage'
import { PromoPanel, RedeemedNote } from './PromoPanel'
import { TavoCircle } from './TavoCircle'
import styles from './TavoCircle.module.css'

/** Below the circle: the button of a complete card, the banner that it opens, or the note that it is redeemed. */
const Reward = observer(({ screen }: { screen: TavoCircle }) => {
  // Reward is an observer of its own, so it follows these flags when they change, without waiting
  // for its parent to draw again.
  const { Redeemed, Reedemable, Button_Label } = screen.JourneyDetails
  // This test must stay first: redeem() sets Redeemed and leaves Reedemable as it was, so the
  // other order would offer the button again.
  if (Redeemed) return <RedeemedNote />
  if (!Reedemable) return null
  // The first press just opens the banner, and the request is sent from there. The picker is
  // hidden meanwhile, so the card cannot change between the two presses.
  if (!screen.RedeemViolator.Visible) {
    return (
      <Button className={styles.claim} onClick={() => screen.ShowRedeemBanner(true)}>
        {Button_Label}
      </Button>
    )
  }
  // The last four digits tell the member which card is meant: 5888000120262021 is shown as 2021.
  return (
    <div className={styles.banner}>
      <p>Redeem the reward of the card ending in {screen.SelectedCard.slice(-4)}? You will get a voucher code.</p>
      <Button autoFocus onClick={screen.RedeemReward}>
        Redeem
      </Button>
      <Button kind="link" onClick={() => screen.ShowRedeemBanner(false)}>
        Not now
      </Button>
    </div>
  )
})

/** A promotion may lack some of its dates, or all. */
const Dates = ({ journey }: { journey: JourneyDetails }) => {
  // A missing date comes back from showLongDate as empty text and is filtered out, so a promotion
  // with just an end date gets one row.
  const dates = [
    { label: 'Starts', text: showLongDate(journey.PromoStartDate) },
    { label: 'Ends', text: showLongDate(journey.PromoEndDate) },
    { label: 'Redeem until', text: showLongDate(journey.RedemptionEndDate) },
  ].filter(({ text }) => text !== '')
  if (dates.length === 0) return null
  return (
    <Rows>
      {dates.map(({ label, text }) => (
        <ValueRow key={label} label={label}>
          {text}
        </ValueRow>
      ))}
    </Rows>
  )
}

/**
 * The code is part of the label too, so a screen reader can announce it with the dialog. Closing
 * the dialog clears the code, and the redeemed note in the circle does not repeat it, which is why
 * the text asks the member to keep it.
 */
const Voucher = ({ code, onClose }: { code: string; onClose: () => unknown }) => (
  <Dialog role="alertdialog" label={`Your voucher code is ${code}`} className={styles.voucher}>
    <Icon icon={airplane} />
    <h2>Your reward is redeemed</h2>
    <p>This is your voucher code. Please write it down or take a screenshot.</p>
    <output>{code}</output>
    <Button data-closes onClick={onClose}>
      Done
    </Button>
  </Dialog>
)

export default view(TavoCircle, screen => {
  // Redeemed cards are already filtered out, so an empty list can mean no cards at all or none
  // left to redeem. The user id decides which text is shown: 0 asks a guest to sign in, another id
  // points to the Redeemed tab.
  const cards = screen.UserCardnumbers.value
  const journey = screen.JourneyDetails
  return (
    <JourneyPage title="TAVO Journey" onBack={screen.OnClickBack}>
      {/* The picker is hidden, never removed: a new one would show the first card again. */}
      <div hidden={cards.length === 0 || screen.RedeemViolator.Visible}>
        <CardTitlePlain LocalUserCards={cards} DropDownVisibility={cards.length > 1} OnChangeCardItemEvent={screen.OnChangeCardHandler} />
      </div>
      <Fetched query={screen.UserCardnumbers}>
        {cards.length === 0 ? (
          <EmptyState
            icon={airplaneOutline}
            title="No card is on this journey"
            text={
              userId() === 0
                ? 'Sign in to collect stamps with your card.'
                : 'Rewards that you have redeemed are on the Redeemed tab of the list.'
            }
          />
        ) : (
          <Fetched query={screen.GetMilestones}>
            <PromoPanel journey={journey}>
              <Reward screen={screen} />
            </PromoPanel>
            <Rows>
              <LinkRow icon={footstepsOutline} text="Track your journey" onClick={screen.OnClickHistory} />
              <LinkRow icon={documentTextOutline} text="Terms & Conditions" onClick={screen.OnClickTerms} />
            </Rows>
            <Dates journey={journey} />
          </Fetched>
        )}
      </Fetched>
      {screen.RedeemPopup.Visible && <Voucher code={screen.RedeemPopup.VoucherCode} onClose={screen.CloseRedeemPopup} />}
    </JourneyPage>
  )
})
