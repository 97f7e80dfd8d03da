import { IonIcon } from '@ionic/react'
import { close, notifications } from 'ionicons/icons'
import { Layer } from '../../runtime/Layer'
import { view } from '../../runtime/view'
import { FlashDealBlock } from './FlashDealBlock'
import './FlashDealBlock.css'

export default view(FlashDealBlock, block => {
  const { FlashDeal: deal, CountdownValue: left, isDisplayTimeout: isOver } = block
  if (!deal || !block.isDisplayFlashDeal) return null
  return (
    <Layer label={deal.HEADLINE} className="popup">
      <section className={isOver ? 'panel flash-deal over' : 'panel flash-deal'}>
        <div className="flash-deal-picture">
          <img src={deal.IMG_URL} alt="" />
          {isOver && (
            <strong>
              <span>Time’s up</span>
            </strong>
          )}
          <button type="button" className="icon" aria-label="Close" data-closes onClick={block.CloseFlashDeal}>
            <IonIcon icon={close} />
          </button>
        </div>
        {block.hasTimeLeft && (
          <div className="time-left" role="timer">
            <span>
              <IonIcon aria-hidden icon={notifications} /> <b>Time Left:</b>
            </span>
            <span className="countdown">
              {left.Hour}:{left.Minutes}:{left.Seconds}
            </span>
          </div>
        )}
        <div className="flash-deal-text">
          <h2>{deal.HEADLINE}</h2>
          <p>{isOver ? 'This deal is over. The next one is not far away.' : deal.SUB_HEADLINE}</p>
          {!isOver && deal.QTY_LEFT > 0 && <p className="quantity">Only {deal.QTY_LEFT} left</p>}
        </div>
        {!isOver && (
          <button type="button" className="primary" onClick={() => block.OnClickRedeem(deal.PERKS_ID)}>
            Redeem
          </button>
        )}
      </section>
    </Layer>
  )
})
