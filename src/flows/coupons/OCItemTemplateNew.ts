import { ListedCouponRec } from '@/cache/coupons/lists'
import { boolean, integer, list, longInteger, text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** The cards of a list, to swipe through. `SlideIndex` counts only when it opens. */
export class OCItemTemplateNew extends Block(
  'Common',
  'OCItemTemplateNew',
  { Hide: boolean(true), CouponSource: list(ListedCouponRec), SlideIndex: integer(1), TemplateType: text() },
  {
    BookmarkCouponEvent: [longInteger(), boolean()],
    OnDisplayFSBarcodeEvent: [text()],
    OnDisplayPullupPromptEvent: [],
    OnCloseTemplateEvent: [boolean()],
  },
) {
  /** When the last saved card is removed, no control is left to close the overlay. */
  override OnParametersChanged() {
    if (!this.Hide && this.CouponSource.length === 0) return this.HideSlider()
  }

  HideSlider() {
    this.Hide = true
    return this.OnCloseTemplateEvent(true)
  }
}
