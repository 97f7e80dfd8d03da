import type { ReactNode } from 'react'
import { Button } from './Button'
import { classes } from './classes'
import { Icon } from './Icon'
import { checkmark, cloudOfflineOutline } from './icons'
import styles from './States.module.css'

interface Props {
  icon?: string
  title: string
  text?: string
  /** A button, where there is something to do. */
  children?: ReactNode
}

/** Shown in place of a list or page that has nothing to show. */
export const EmptyState = ({ icon, title, text, children }: Props) => (
  <div className={styles.state}>
    {icon && <Icon icon={icon} className={styles.icon} />}
    <h2>{title}</h2>
    {text && <p>{text}</p>}
    {children}
  </div>
)

/** Shown in place of a form whose work is done. */
export const SuccessState = (texts: Pick<Props, 'title' | 'text'>) => (
  <div className={styles.success} role="status">
    <EmptyState icon={checkmark} {...texts} />
  </div>
)

/** Shown in place of content that could not be fetched. */
export const FailedState = ({ text, onRetry }: { text: string; onRetry: () => unknown }) => (
  <EmptyState icon={cloudOfflineOutline} title="This could not be loaded" text={text}>
    <Button kind="secondary" onClick={onRetry}>
      Try again
    </Button>
  </EmptyState>
)

/** Fills the window where the app cannot go on by itself. */
export const Notice = ({ title, text, action, onAction }: Pick<Props, 'title' | 'text'> & { action: string; onAction: () => unknown }) => (
  <div className={classes(styles.state, styles.notice)}>
    <h1>{title}</h1>
    {text && <p>{text}</p>}
    <Button onClick={onAction}>{action}</Button>
  </div>
)
