import { view } from '@/runtime/view'
import { Picture } from '@/ui/shell/content/Picture'
import { PerksImage } from './PerksImage'

export default view(PerksImage, block => (
  <Picture
    bytes={block.GetLocalPerksImage.value?.IMAGE_BINARY}
    className={block.CustomClass}
    style={block.style}
    onClick={block.OnClickImage}
  />
))
