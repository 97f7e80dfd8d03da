import type { ReactNode } from 'react'
import { view } from '@/runtime/view'
import { GenerateQRCode } from './GenerateQRCode'
import styles from './GenerateQRCode.module.css'

/** The children are drawn in the code's area. */
export default view(GenerateQRCode, (block, { children }: { children?: ReactNode }) => (
  <span className={styles.qr}>
    <span className={styles.area} style={{ width: block.WidthAndHeight }}>
      {block.QRCodeObj.value && <img src={block.QRCodeObj.value} alt="QR code" draggable={false} />}
      {children}
    </span>
    <span className={styles.caption}>
      Present this QR code upon purchasing at <br />
      any branch of The Orla Store to earn points!
    </span>
  </span>
))
