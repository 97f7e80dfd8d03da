import type { ReactNode } from 'react'
import { classes } from '@/ui/kit/classes'
import styles from './Stamped.module.css'

/** Words that lie across the picture before them. Of several, the last is on top. */
export const Stamps = ({ words }: { words: readonly string[] }) =>
  words.length > 0 && (
    <strong className={styles.stamps}>
      {words.map(stamp => (
        <span key={stamp}>{stamp}</span>
      ))}
    </strong>
  )

/** Holds a picture. With a `stamp`, the picture turns grey and the words lie across it. */
export const Stamped = ({ stamp, className, children }: { stamp?: string; className?: string; children: ReactNode }) => (
  <span className={classes(styles.frame, stamp && styles.grey, className)}>
    {children}
    {stamp && <Stamps words={[stamp]} />}
  </span>
)
