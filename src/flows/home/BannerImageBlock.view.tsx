/*
 * Draws the banner bytes that BannerImageBlock last read from the phone.
 */
import { view } from '@/runtime/view'
import { Picture } from '@/ui/shell/content/Picture'
import { BannerImageBlock } from './BannerImageBlock'

export default view(BannerImageBlock, block => <Picture bytes={block.GetCouponImage.value} />)
