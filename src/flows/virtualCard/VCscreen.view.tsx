/*
 * Draws the virtual card page from the state of VCscreen and hands taps back to that screen's
 * methods. A chooser at the top switches cards, and below it lies one large button whose two sides
 * are the card and its QR code. The view keeps no state of its own: which side shows, how far the
 * card has turned and whether a code has come are all read from the screen.
 */
import { observer } from 'mobx-react-lite'
import { groupedCardNumber } from '@/core/cardFormat'
import { NO_CARD_YET } from '@/core/cards'
import { view } from '@/runtime/view'
import { CardDropdown, CardSummary } from '@/ui/cards/CardDropdown'
import { CardState } from '@/ui/cards/CardFace'
import { classes } from '@/ui/kit/classes'
import { Frame } from '@/ui/kit/Frame'
import { Icon } from '@/ui/kit/Icon'
import { cardOutline, cloudOfflineOutline, lockClosedOutline, qrCodeOutline } from '@/ui/kit/icons'
import { EmptyState } from '@/ui/kit/States'
import { Loading } from '@/ui/kit/Waiting'
import BottomMenu from '@/ui/shell/menus/BottomMenu.view'
import { CardSide } from './CardSide'
import GenerateQRCode from './GenerateQRCode.view'
import { VCscreen } from './VCscreen'
import styles from './VCscreen.module.css'
import VirtualCardDetails from './VirtualCardDetails.view'

/** Shown in place of the code until it comes. */
const NoCodeYet = ({ problem }: { problem: string }) => (
  <span className={styles.noCode}>
    {problem === '' ? (
      <Loading text="Getting your QR code..." />
    ) : (
      <>
        <Icon icon={cloudOfflineOutline} />
        <b>Your QR code is not here yet</b>
        <span>{problem} We keep trying.</span>
      </>
    )}
  </span>
)

/**
 * Takes the whole screen, so that its fields are read inside this observer and a change to them
 * redraws the card. Both sides stay in the page, and the one facing away is hidden from screen
 * readers. The block is tested before the empty code, because a blocked card gets none and would
 * seem to wait for ever.
 */
const Card = observer(({ screen }: { screen: VCscreen }) => (
  <div className={styles.stage}>
    <button type="button" className={styles.card} onClick={screen.DoubleClick}>
      <span className={styles.faces} style={{ rotate: `y ${screen.Degree}deg` }}>
        <span className={styles.front} aria-hidden={!screen.Front}>
          <CardSide
            card={screen.Card}
            premium={screen.IsPremium}
            number={screen.tavocardno}
            sequence={screen.tavocardsequence}
            expiry={screen.Expiry}
            name={screen.tavoname}
          />
          <span className={styles.hint}>
            <Icon icon={qrCodeOutline} />
            Double tap the card to reveal your QR code
          </span>
        </span>
        <span className={styles.back} aria-hidden={screen.Front}>
          {screen.IsBlocked ? (
            <span className={styles.noCode}>
              <Icon icon={lockClosedOutline} />
              <b>This card is blocked</b>
              <span>It has no QR code.</span>
            </span>
          ) : screen.Link === '' ? (
            <NoCodeYet problem={screen.CodeProblem} />
          ) : (
            <GenerateQRCode Expression={screen.Link} WidthAndHeight={232} />
          )}
        </span>
      </span>
    </button>
  </div>
))

/**
 * Without a card number neither the chooser nor the card is drawn. The empty state also waits
 * until the stored cards are fetched, so a member with cards does not see it flash up while they
 * load.
 */
export default view(VCscreen, screen => (
  <Frame footer={<BottomMenu />}>
    <div className={classes(styles.page, screen.IsPremium && styles.premium)}>
      <header>
        <h1>Virtual Card</h1>
        {screen.Card && screen.Card.CardStatus !== '1' && <CardState card={screen.Card} />}
      </header>
      {screen.tavocardno !== '' && (
        <>
          <CardDropdown
            label="Card"
            button={
              <CardSummary type={screen.IsPremium ? '2' : '1'} title={screen.tavoname} number={groupedCardNumber(screen.tavocardno)} />
            }
            open={screen.ShowCard}
            onToggle={screen.ToggleCards}
          >
            <VirtualCardDetails VirtualCardDetailsEvent={screen.VirtualCardDetailsEvent} />
          </CardDropdown>
          <Card screen={screen} />
        </>
      )}
      {screen.HasNoCard && <EmptyState icon={cardOutline} title={NO_CARD_YET} text="Your card appears here after you have signed in." />}
    </div>
  </Frame>
))
