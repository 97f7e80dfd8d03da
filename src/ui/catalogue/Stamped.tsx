import type { ReactNode } from 'react'
import { classes } from '@/ui/kit/classes'
import styles from './Stamped.module.css'

/** Holds a picture. With a `stamp`, the picture turns grey and the words lie across it. */
export const Stamped = ({ stamp, className, children }: { stamp?: string; className?: string; children: ReactNode }) => (
  <span className={classes(styles.frame, stamp !== undefined && styles.grey, className)}>
    {children}
    {stamp && (
      <strong>
        <span>{stamp}</span>
      </strong>
    )}
  </span>
)
