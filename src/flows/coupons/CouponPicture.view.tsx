/*
 * Passes the bytes that the block has read to `Picture`, with the caller's class.
 */
import { view } from '@/runtime/view'
import { Picture } from '@/ui/shell/content/Picture'
import { CouponPicture } from './CouponPicture'

export default view(CouponPicture, (block, { className }: { className?: string }) => (
  <Picture bytes={block.picture.value} className={className} />
))
