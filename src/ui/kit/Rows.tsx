import type { ReactNode } from 'react'
import { Icon } from './Icon'
import { chevronForward } from './icons'
import { Section } from './Page'
import styles from './Rows.module.css'

/** A white card of lines with a rule between them: `LinkRow`, `ValueRow`, `Switch` or `Checkbox`. */
export function Rows({ title, children }: { title?: string; children?: ReactNode }) {
  const rows = <div className={styles.rows}>{children}</div>
  return title ? <Section title={title}>{rows}</Section> : rows
}

interface LinkProps {
  icon?: string
  text: string
  /** A second, smaller line. */
  note?: string
  /** Makes it a real link, for `tel:` addresses. */
  href?: string
  onClick?: () => unknown
}

/** A line that leads somewhere. */
export function LinkRow({ icon, text, note, href, onClick }: LinkProps) {
  const Tag = href ? 'a' : 'button'
  return (
    <Tag {...(href ? { href } : { type: 'button' as const })} className={styles.link} onClick={() => onClick?.()}>
      {icon && <Icon icon={icon} className={styles.icon} />}
      <span>
        {text}
        {note && <small>{note}</small>}
      </span>
      <Icon icon={chevronForward} className={styles.chevron} />
    </Tag>
  )
}

/** A line with a label and its value. `note` is a smaller line below the label. */
export const ValueRow = ({ label, note, children }: { label: string; note?: string; children: ReactNode }) => (
  <div className={styles.value}>
    <span>
      {label}
      {note && <small>{note}</small>}
    </span>
    <b>{children}</b>
  </div>
)
