import type { ReactNode } from 'react'
import { IconButton } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { bookmark, bookmarkOutline } from '@/ui/kit/icons'
import styles from './Tile.module.css'

interface Props {
  /** The picture. It sets its own size. */
  media: ReactNode
  title: string
  /** The second line: a brand, a price or a date. */
  note?: string
  /** The picture stands beside the text, for a list with one column. */
  row?: boolean
  saved?: boolean
  /** Draws the save mark, and runs for a tap on it. */
  onSave?: () => unknown
  onTap: () => unknown
  /** More lines below the texts. */
  children?: ReactNode
  /** Buttons below the tile's content. */
  footer?: ReactNode
  className?: string
}

/** A coupon, offer or perk in a `GrowingList`. */
export const Tile = ({ media, children, footer, className, title, note, row, saved = false, onSave, onTap }: Props) => (
  <li className={classes(styles.tile, row && styles.row, className)}>
    <button type="button" className={styles.open} onClick={() => onTap()}>
      {media}
      <span className={styles.text}>
        <b>{title}</b>
        {note && <small>{note}</small>}
        {children}
      </span>
    </button>
    {footer}
    {onSave && <SaveMark title={title} saved={saved} onClick={onSave} className={styles.save} />}
  </li>
)

export const SaveMark = ({ title, saved, ...button }: { title: string; saved: boolean; onClick: () => unknown; className?: string }) => (
  <IconButton
    {...button}
    icon={saved ? bookmark : bookmarkOutline}
    label={`Save ${title}`}
    aria-pressed={saved}
    className={classes(styles.mark, button.className)}
  />
)
