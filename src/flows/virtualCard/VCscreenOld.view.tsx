import { view } from '@/runtime/view'
import { CardDropdown } from '@/ui/cards/CardDropdown'
import { Page } from '@/ui/kit/Page'
import { Wordmark } from '@/ui/shell/content/Wordmark'
import { CardSide } from './CardSide'
import GenerateQRCode from './GenerateQRCode.view'
import { VCscreenOld } from './VCscreenOld'
import styles from './VCscreenOld.module.css'
import VirtualCardDetails from './VirtualCardDetails.view'

export default view(VCscreenOld, screen => (
  <Page title="Virtual Card">
    <CardDropdown label="Card" button="Choose a card" open={screen.ShowCard} onToggle={screen.OnClickToggleInfoButton}>
      <VirtualCardDetails VirtualCardDetailsEvent={screen.VirtualCardDetailsEvent} />
    </CardDropdown>
    <button type="button" className={styles.flip} onClick={screen.Flip}>
      {screen.IsFlipped ? (
        <span key="code" className={styles.code}>
          <GenerateQRCode Expression={screen.Link}>
            <span className={styles.logo}>
              <Wordmark />
            </span>
          </GenerateQRCode>
        </span>
      ) : (
        <span key="card" className={styles.card}>
          <CardSide
            card={screen.Card}
            premium={(screen.Card?.CardType ?? '1') !== '1'}
            number={screen.tavocardno}
            name={screen.Card?.NameOnCard ?? ''}
          />
          Tap the card to reveal your QR code
        </span>
      )}
    </button>
  </Page>
))
