/*
 * Draws the flash deal as a dialog over the home screen, entirely from the state of
 * FlashDealBlock. The block's countdown updates the time left and finally marks the deal as over.
 * The dialog then stays open with a stamp and a closing text, but without the timer, the quantity
 * and the Redeem button.
 */
import { onServer } from '@/runtime/address'
import { view } from '@/runtime/view'
import { Stamped } from '@/ui/catalogue/Stamped'
import { Button, IconButton } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { Icon } from '@/ui/kit/Icon'
import { closeOutline, notifications } from '@/ui/kit/icons'
import { Dialog } from '@/ui/kit/Layer'
import { FlashDealBlock } from './FlashDealBlock'
import styles from './FlashDealBlock.module.css'

export default view(FlashDealBlock, block => {
  const { FlashDeal: deal, CountdownValue: left, isDisplayTimeout: isOver } = block
  // Both checks are needed. Closing or redeeming only clears the display flag and leaves the deal
  // in the query, while before the first answer there is no deal at all.
  if (!deal || !block.isDisplayFlashDeal) return null
  // A time-bound deal may be shown with a quantity of 0; the line "Only … left" is then left out,
  // but Redeem stays until the time is up.
  return (
    <Dialog label={deal.HEADLINE} className={classes(styles.flashDeal, isOver && styles.over)}>
      <div className={styles.flashDealPicture}>
        <Stamped stamp={isOver ? 'Time’s up' : undefined} className={styles.stamped}>
          <img src={onServer(deal.IMG_URL)} alt="" />
        </Stamped>
        <IconButton icon={closeOutline} label="Close" data-closes onClick={block.CloseFlashDeal} />
      </div>
      {block.hasTimeLeft && (
        <div className={styles.timeLeft} role="timer">
          <span>
            <Icon icon={notifications} /> <b>Time Left:</b>
          </span>
          <span className={styles.countdown}>
            {left.Hour}:{left.Minutes}:{left.Seconds}
          </span>
        </div>
      )}
      <div className={styles.flashDealText}>
        <h2>{deal.HEADLINE}</h2>
        <p>{isOver ? 'This deal is over. The next one is not far away.' : deal.SUB_HEADLINE}</p>
        {!isOver && deal.QTY_LEFT > 0 && <p className={styles.quantity}>Only {deal.QTY_LEFT} left</p>}
      </div>
      {!isOver && <Button onClick={() => block.OnClickRedeem(deal.PERKS_ID)}>Redeem</Button>}
    </Dialog>
  )
})
