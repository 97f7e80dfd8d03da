import { classes } from './classes'
import { Layer } from './Layer'
import styles from './Waiting.module.css'

const PLEASE_WAIT = 'Please wait...'

/** Shown in place of content that is being fetched. */
export const Loading = ({ text = PLEASE_WAIT, className }: { text?: string; className?: string }) => (
  <div className={classes(styles.loading, className)} role="status">
    <span className={styles.spinner} />
    {text}
  </div>
)

/** The overlay of `this.busy()`. */
export const WaitingOverlay = ({ text = PLEASE_WAIT }) => (
  <Layer label={text} takesBackKey={false} className={styles.overlay}>
    <div className={styles.card}>
      <span className={styles.spinner} />
      {text}
    </div>
  </Layer>
)
