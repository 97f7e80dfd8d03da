import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { Icon } from '@/ui/kit/Icon'
import { closeOutline, gift, pricetag, ticket } from '@/ui/kit/icons'
import { Layer } from '@/ui/kit/Layer'
import { PullupPrompt } from './PullupPrompt'
import styles from './PullupPrompt.module.css'

const OFFER = 'Unlock exclusive features of the My TAVO App!'

export default view(
  PullupPrompt,
  prompt =>
    prompt.PullupPrompt.Display && (
      <Layer label={OFFER} className={styles.pullup}>
        <button type="button" className={styles.pullupClose} aria-label="Close" data-closes onClick={prompt.ClosePullupPrompt}>
          <Icon icon={closeOutline} />
        </button>
        <div className={styles.pullupOffer}>
          <div className={styles.pullupMarks} aria-hidden="true">
            <Icon icon={ticket} />
            <Icon icon={gift} />
            <Icon icon={pricetag} />
          </div>
          <h2>{OFFER}</h2>
          <Button onClick={() => prompt.open('Login')}>LOGIN TO YOUR ACCOUNT</Button>
          <Button kind="secondary" className={styles.register} onClick={() => prompt.open('RegStep1')}>
            REGISTER YOUR CARD
          </Button>
        </div>
      </Layer>
    ),
)
