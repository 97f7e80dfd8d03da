/*
 * Draws the block's stored bytes as a picture, adding the host's class to its own and passing
 * clicks to the block.
 */
import { view } from '@/runtime/view'
import { classes } from '@/ui/kit/classes'
import { Picture } from '@/ui/shell/content/Picture'
import { PerksImage } from './PerksImage'
import styles from './PerksImage.module.css'

export default view(PerksImage, block => (
  <Picture
    bytes={block.GetLocalPerksImage.value}
    className={classes(styles.picture, block.CustomClass)}
    style={block.style}
    onClick={block.OnClickImage}
  />
))
