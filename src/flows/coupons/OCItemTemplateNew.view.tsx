/*
 * Draws the overlay in which the coupons or offers of a list are swiped as cards, and nothing
 * while the block is hidden. `TemplateType` picks the card for every item alike. The bookmark
 * event goes straight to the host, while closing a card and pressing the Android back button both
 * run `HideSlider`.
 */
import { view } from '@/runtime/view'
import { Deck } from '@/ui/kit/Deck'
import { Layer } from '@/ui/kit/Layer'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import CouponTemplate from './CouponTemplate.view'
import styles from './DetailCard.module.css'
import { OCItemTemplateNew } from './OCItemTemplateNew'
import OfferTemplate from './OfferTemplate.view'

export default view(OCItemTemplateNew, block => {
  if (block.Hide) return null
  const { TemplateType } = block
  // `HideSlider` sets `Hide` before it tells the host. Passing `OnCloseTemplateEvent` here instead
  // would leave `Hide` as it was.
  const events = { BookmarkCouponEvent: block.BookmarkCouponEvent, CloseEvent: block.HideSlider }
  return (
    <Layer label={`${TemplateType} details`} className={styles.overlay}>
      <Deck items={block.CouponSource} keyOf={({ COUPON_ID }) => COUPON_ID} start={block.SlideIndex}>
        {item =>
          TemplateType === 'Offer' ? (
            <OfferTemplate Offer={item} {...events} />
          ) : (
            <CouponTemplate
              Coupon={item}
              OutsideMall={item.IsShowApp}
              DisplayFSBarcode={block.OnDisplayFSBarcodeEvent}
              DisplayPullupPrompt={block.OnDisplayPullupPromptEvent}
              {...events}
            />
          )
        }
      </Deck>
      <AndroidBackButton_Press onBackKeyDown_Event={block.HideSlider} />
    </Layer>
  )
})
