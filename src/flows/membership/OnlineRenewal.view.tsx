/*
 * Lets the member pick a card and then shows its details in place of the list. The list reports
 * the pick through `CardDetails2Event`, which clears `ShowCard`, and the link below the details
 * sets it again. The renewal button stays in the footer in both states; without a pick it only
 * brings up a message.
 */
import { view } from '@/runtime/view'
import { CardPicture } from '@/ui/cards/CardFace'
import { Button } from '@/ui/kit/Button'
import { Heading } from '@/ui/kit/FormPage'
import { Page } from '@/ui/kit/Page'
import { Rows, ValueRow } from '@/ui/kit/Rows'
import { OnlineRenewal } from './OnlineRenewal'
import styles from './OnlineRenewal.module.css'
import OnlineRenewalDetails from './OnlineRenewalDetails.view'

/**
 * The scroll key changes with each pick and is empty again on the list. The picture depends on the
 * type's text: "TAVO" gives '1', anything else '2'.
 */
export default view(OnlineRenewal, screen => (
  <Page scrollKey={screen.TavoNo} footer={<Button onClick={screen.RenewCardOnClick}>Renew Card</Button>}>
    <Heading title="Online Renewal" />
    {/* Hidden and not removed, so that it does not ask the server again. */}
    <div hidden={!screen.ShowCard}>
      <OnlineRenewalDetails CardDetails2Event={screen.CardDetails2Event} />
    </div>
    {!screen.ShowCard && (
      <>
        <Rows>
          <div className={styles.card}>
            <CardPicture type={screen.tavocardtype === 'TAVO' ? '1' : '2'} />
            <p>
              <b>{screen.tavocardname}</b>
              {screen.TavoNo}
            </p>
          </div>
          <ValueRow label="CARD STATUS">{screen.cardstatus}</ValueRow>
          <ValueRow label="EXPIRATION DATE">{screen.cardexpiry}</ValueRow>
          <ValueRow label="POINTS BALANCE">{screen.pointbalance}</ValueRow>
        </Rows>
        <Button kind="link" onClick={screen.OnClickToggleInfoButton}>
          Choose another card
        </Button>
      </>
    )}
  </Page>
))
