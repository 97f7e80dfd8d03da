import { Wordmark } from '@/ui/shell/content/Wordmark'
import styles from './PerksLogo.module.css'

/** The title of the perk lists. When it is hidden, screen readers still find it. */
export const PerksLogo = ({ isHidden = false }: { isHidden?: boolean }) => (
  <h1 aria-label="Perks" className={isHidden ? 'for-readers' : undefined}>
    <span className={styles.logo}>
      <Wordmark /> Perks
    </span>
  </h1>
)
