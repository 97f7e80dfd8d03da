import { IonIcon } from '@ionic/react'
import { close, gift, pricetag, ticket } from 'ionicons/icons'
import { Layer } from '../../runtime/Layer'
import { view } from '../../runtime/view'
import { PullupPrompt } from './PullupPrompt'
import './PullupPrompt.css'

const OFFER = 'Unlock exclusive features of the My TAVO App!'

export default view(
  PullupPrompt,
  prompt =>
    prompt.PullupPrompt.Display && (
      <Layer label={OFFER} className="pullup">
        <button type="button" className="pullup-close" aria-label="Close" data-closes onClick={prompt.ClosePullupPrompt}>
          <IonIcon icon={close} />
        </button>
        <div className="pullup-offer">
          <div className="pullup-marks" aria-hidden="true">
            <IonIcon icon={ticket} />
            <IonIcon icon={gift} />
            <IonIcon icon={pricetag} />
          </div>
          <h2>{OFFER}</h2>
          <button type="button" className="primary" onClick={() => prompt.open('Login')}>
            LOGIN TO YOUR ACCOUNT
          </button>
          <button type="button" className="secondary" onClick={() => prompt.open('RegStep1')}>
            REGISTER YOUR CARD
          </button>
        </div>
      </Layer>
    ),
)
