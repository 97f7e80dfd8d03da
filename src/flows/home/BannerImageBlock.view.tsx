import { view } from '../../runtime/view'
import { Picture } from '../../ui/shell/Picture'
import { BannerImageBlock } from './BannerImageBlock'

export default view(BannerImageBlock, block => <Picture bytes={block.GetCouponImage.value[0]?.BANNER_BINARY} className="banner-image" />)
