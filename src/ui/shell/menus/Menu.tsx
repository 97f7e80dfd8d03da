import { userId } from '@/runtime/member'
import { Icon } from '@/ui/kit/Icon'
import { person } from '@/ui/kit/icons'
import { Layer } from '@/ui/kit/Layer'
import styles from './Menu.module.css'

const UserInfo = () =>
  userId() !== 0 && (
    <div className={styles.userInfo}>
      <Icon icon={person} />
      <p>Username</p>
    </div>
  )

/** The side menu. `out` is how far it is open, from 0 to 1. It is empty for guests. */
export const Menu = ({ out, onClose }: { out: number; onClose: () => void }) => (
  <Layer label="Menu" className={styles.menu}>
    <button type="button" className={styles.menuOutside} data-closes aria-label="Close the menu" onClick={onClose} />
    <div className={styles.menuPanel} style={{ transform: `translateX(${(out - 1) * 100}%)` }}>
      <UserInfo />
    </div>
  </Layer>
)
