/*
 * Draws the main picture bytes that CouponImageBlock last read.
 */
import { view } from '@/runtime/view'
import { Picture } from '@/ui/shell/content/Picture'
import { CouponImageBlock } from './CouponImageBlock'

export default view(CouponImageBlock, block => <Picture bytes={block.GetCouponImage.value} />)
