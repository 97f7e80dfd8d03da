import { view } from '@/runtime/view'
import { CardPicture } from '@/ui/cards/CardFace'
import { Button } from '@/ui/kit/Button'
import { Page, Panel } from '@/ui/kit/Page'
import { OnlineRenewal } from './OnlineRenewal'
import styles from './OnlineRenewal.module.css'
import OnlineRenewalDetails from './OnlineRenewalDetails.view'

const Fact = ({ label, children }: { label: string; children: string }) => (
  <div>
    <dt>{label}</dt>
    <dd>{children}</dd>
  </div>
)

export default view(OnlineRenewal, screen => (
  <Page title="Online Renewal" scrollKey={screen.TavoNo} footer={<Button onClick={screen.RenewCardOnClick}>Renew Card</Button>}>
    {/* Hidden and not removed, so that it does not ask the server again. */}
    <div hidden={!screen.ShowCard}>
      <OnlineRenewalDetails CardDetails2Event={screen.CardDetails2Event} />
    </div>
    {!screen.ShowCard && (
      <>
        <Panel className={styles.picked}>
          <div className={styles.card}>
            <CardPicture type={screen.tavocardtype === 'TAVO' ? '1' : '2'} />
            <p>
              <b>{screen.tavocardname}</b>
              {screen.TavoNo}
            </p>
          </div>
          <dl className={styles.facts}>
            <Fact label="CARD STATUS">Active</Fact>
            <Fact label="EXPIRATION DATE">{screen.cardexpiry}</Fact>
            <Fact label="POINTS BALANCE">{screen.pointbalance}</Fact>
          </dl>
        </Panel>
        <Button kind="link" onClick={screen.OnClickToggleInfoButton}>
          Choose another card
        </Button>
      </>
    )}
  </Page>
))
