import { view } from '../../runtime/view'
import { Picture } from '../../ui/shell/Picture'
import { BannerImageBlock } from './BannerImageBlock'

const NONE = new Uint8Array()

export default view(BannerImageBlock, block => (
  <Picture bytes={block.GetCouponImage.value[0]?.BANNER_BINARY ?? NONE} className="banner-image" />
))
