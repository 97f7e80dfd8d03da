import { classes } from '@/ui/kit/classes'
import styles from './Wordmark.module.css'

/** The programme's logo. */
export const Wordmark = ({ premium, className }: { premium?: boolean; className?: string }) => (
  <svg className={classes(styles.wordmark, premium && styles.gold, className)} viewBox="28 26 414 110" role="img" aria-label="TAVO">
    <path d="M40 42H122M81 42V122M144 122L186 42L228 122M240 42L282 122L324 42" />
    <circle cx="389" cy="82" r="41" />
    <rect x="161" y="96" width="50" height="32" rx="7" transform="rotate(-10 186 112)" />
  </svg>
)
