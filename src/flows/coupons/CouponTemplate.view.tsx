/*
 * Draws a coupon's card with two sides, chosen by `DisplayBarcode`: the details with a Redeem
 * button, or the barcode with a way back. The flag also makes the card compact, so that the
 * barcode fits without the banner. Tapping the barcode asks the owner of the card for the
 * full-screen version.
 */
import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import styles from './Barcode.module.css'
import BarcodeGenerator from './BarcodeGenerator.view'
import { CouponTemplate } from './CouponTemplate'
import { DetailCard, Details } from './DetailCard'

/**
 * A coupon with an empty barcode gets no button, since there is nothing to draw or enlarge, but
 * the instruction for the counter still appears.
 */
const BarcodePanel = ({ barcode, onEnlarge }: { barcode: string; onEnlarge: () => unknown }) => (
  <div className={styles.panel}>
    {barcode !== '' && (
      <button type="button" className={styles.enlarge} aria-label={`Barcode ${barcode}, show full screen`} onClick={() => onEnlarge()}>
        <BarcodeGenerator BarcodeValue={barcode} BarWidth={2} />
        <span className={styles.digits}>{barcode}</span>
      </button>
    )}
    <p>Present this coupon at any Cashier Counter to avail the offer.</p>
  </div>
)

export default view(CouponTemplate, card => (
  <DetailCard
    coupon={card.Coupon}
    onBookmark={card.BookmarkCouponEvent}
    onClose={card.CloseEvent}
    compact={card.DisplayBarcode}
    action={
      // With its own key the button is a new element, so the second tap of a double tap does not turn the card back.
      card.DisplayBarcode ? (
        <Button key="back" kind="link" onClick={card.OnClickBack}>
          {'< BACK'}
        </Button>
      ) : (
        <Button onClick={card.OnClickRedeem}>Redeem</Button>
      )
    }
  >
    {card.DisplayBarcode ? (
      <BarcodePanel barcode={card.Coupon.BARCODE} onEnlarge={card.DisplayFSBarcodeTrigger} />
    ) : (
      <Details coupon={card.Coupon} />
    )}
  </DetailCard>
))
