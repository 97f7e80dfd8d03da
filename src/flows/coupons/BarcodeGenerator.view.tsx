/*
 * Draws the encoded bars as one SVG path, measured in modules, or a notice if encoding failed.
 */
import { view } from '@/runtime/view'
import styles from './Barcode.module.css'
import { BarcodeGenerator } from './BarcodeGenerator'

/** A scanner needs this many white modules on each side. */
const QUIET_ZONE = 10

export default view(BarcodeGenerator, ({ Bars, BarWidth, BarcodeHeight }) => {
  if (Bars.status === 'failed') return <span className={styles.failed}>The bars cannot be shown. The cashier can type in this code.</span>
  if (!Bars.value) return null
  // The view box counts in modules, so a `BarcodeHeight` of 60 with a `BarWidth` of 2 gives 30.
  const height = BarcodeHeight / BarWidth
  return (
    <svg
      className={styles.bars}
      viewBox={`${-QUIET_ZONE} 0 ${Bars.value.width + 2 * QUIET_ZONE} ${height}`}
      role="img"
      aria-label="Barcode"
    >
      <path d={Bars.value.bars.map(({ left, width }) => `M${left} 0h${width}v${height}h${-width}z`).join('')} />
    </svg>
  )
})
