import { view } from '../../runtime/view'
import { Picture } from '../../ui/shell/Picture'
import { CouponImageBlock } from './CouponImageBlock'

const NONE = new Uint8Array()

export default view(CouponImageBlock, block => (
  <Picture bytes={block.GetCouponImage.value[0]?.IMAGE_BINARY ?? NONE} className="coupon-image" />
))
