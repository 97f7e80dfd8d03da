/*
 * Draws native buttons, with a caption or with an icon alone, that spread the caller's attributes
 * after `type="button"`, so that a form can pass `type="submit"`, but keep control of the class
 * and the click.
 */
import type { ComponentProps } from 'react'
import styles from './Button.module.css'
import { classes } from './classes'
import { Icon } from './Icon'

interface Props extends Omit<ComponentProps<'button'>, 'onClick'> {
  /**
   * Runs without the click event, so a function with optional parameters never receives the event
   * by accident.
   */
  onClick?: () => unknown
}

const KINDS = { primary: styles.primary, secondary: styles.secondary, link: styles.link, inline: styles.inline }

/** `link` is a button without a frame; `inline` is a link inside a sentence. */
export const Button = ({
  kind = 'primary',
  icon,
  className,
  onClick,
  children,
  ...button
}: Props & { kind?: keyof typeof KINDS; icon?: string }) => (
  <button type="button" {...button} className={classes(KINDS[kind], className)} onClick={() => onClick?.()}>
    {icon && <Icon icon={icon} />}
    {children}
  </button>
)

/**
 * `Icon` is hidden from screen readers here, so `label` is the button's only name.
 */
export const IconButton = ({ icon, label, className, onClick, ...button }: Props & { icon: string; label: string }) => (
  <button type="button" {...button} aria-label={label} className={classes(styles.icon, className)} onClick={() => onClick?.()}>
    <Icon icon={icon} />
  </button>
)
