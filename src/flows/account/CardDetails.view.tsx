/*
 * Draws the account page around the card that `CardTitle` reports. Two of its events lead to
 * `SetCardDetail`, which fills `CurrentCardDetail` and starts fetching the spending; the figures,
 * the tier panel and the premium look follow from that record. `AccountActions` starts the removal
 * of the shown card through a verification. `TierPanel` and `ModulePopup` receive the whole screen
 * object instead of single values, so a change to the members of `CardDetails` can affect them
 * too.
 */
import { view } from '@/runtime/view'
import CardTitle from '@/ui/cards/CardTitle.view'
import { Button } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { lockClosedOutline, qrCodeOutline, receiptOutline, refreshOutline, settingsOutline, swapHorizontalOutline } from '@/ui/kit/icons'
import { PageContent } from '@/ui/kit/Page'
import { LinkRow, Rows } from '@/ui/kit/Rows'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import AccountActions from '@/ui/shell/menus/AccountActions.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'
import HelpLinks from '@/ui/shell/menus/HelpLinks.view'
import Tutorial from '@/ui/shell/popups/Tutorial.view'
import { CardDetails } from './CardDetails'
import styles from './CardDetails.module.css'
import { type CardDetail, figuresOf } from './cardTexts'
import { ModulePopup } from './ModulePopup'
import { TierPanel } from './TierPanel'

/** A member with one card gets the first text, a member with several the second. */
const TUTORIAL = [
  {
    title: 'Your card and your points',
    text: 'Show your card at the till from here. Open "My cards" to add another card to your account.',
  },
  {
    title: 'All your cards',
    text: 'Open "My cards" to see the points of another card, or to add or remove one. The card that you choose is the one you show at the till.',
  },
]

/**
 * The caption serves as the key, so the captions that `figuresOf` gives for one card must differ
 * from each other.
 */
const Figures = ({ card }: { card: CardDetail }) => (
  <dl className={styles.figures}>
    {figuresOf(card).map(({ caption, value }) => (
      <div key={caption}>
        <dt>{caption}</dt>
        <dd>{value}</dd>
      </div>
    ))}
  </dl>
)

/**
 * The figures and the tier panel need a card number, so they are absent until `CardTitle` reports
 * a card, and again when removing the last card resets `CurrentCardDetail`. `StepTutorial` counts
 * from 1 while `TUTORIAL` counts from 0: with 2, `slice(1, 2)` passes just the second text. The
 * back key normally opens `Home`, but once `DeactivateAccount` is set, the same handler deletes
 * the user on the server and signs out.
 */
export default view(CardDetails, screen => (
  <Baseframe_Layout
    title="Account"
    premium={screen.IsPremium}
    headerRight={
      <Button kind="secondary" icon={qrCodeOutline} className={styles.till} onClick={screen.VirtualCard}>
        Show card
      </Button>
    }
    bottom={<BottomMenu4Column ActivePage="accounts" />}
  >
    <div className={classes(screen.IsPremium && styles.premium)}>
      <PageContent>
        <CardTitle
          OnGetUserInfoEvent={screen.GetUserInfoHandler}
          OnGetUserCardEvent={screen.SetCardDetail}
          OnChangeCardItemEvent={screen.SetCardDetail}
        />
        {screen.CurrentCardDetail.Cardnumber !== '' && (
          <>
            <Figures card={screen.CurrentCardDetail} />
            <TierPanel screen={screen} />
          </>
        )}
        <Rows>
          <LinkRow icon={receiptOutline} text="Points Summary" onClick={() => screen.open('TransactionHistory')} />
          <LinkRow icon={swapHorizontalOutline} text="Points Transfer" onClick={() => screen.open('PTScreen')} />
          <LinkRow icon={lockClosedOutline} text="Block Lost Card" onClick={() => screen.open('BlockCard')} />
          <LinkRow icon={refreshOutline} text="Online Renewal" onClick={() => screen.open('OnlineRenewal')} />
          <LinkRow
            icon={settingsOutline}
            text="Update Account"
            note="Profile, login and preferences"
            onClick={() => screen.open('UpdateOptions')}
          />
        </Rows>
        <HelpLinks />
        <AccountActions DeactivateAccountEvent={screen.DeactivateAccountHandler} />
      </PageContent>
    </div>
    <ModulePopup screen={screen} />
    {screen.StepTutorial > 0 && <Tutorial Description="ACCOUNT" steps={TUTORIAL.slice(screen.StepTutorial - 1, screen.StepTutorial)} />}
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
  </Baseframe_Layout>
))
