import { type ReactNode, useId } from 'react'
import { Icon } from '@/ui/kit/Icon'
import { chevronDown } from '@/ui/kit/icons'
import { CardPicture } from './CardFace'
import styles from './cards.module.css'

interface Props {
  /** What the card is chosen for. */
  label: string
  /** A line about the chosen card. */
  chosen?: ReactNode
  /** The content of the button that opens the list. Without it there is no button. */
  button?: ReactNode
  open: boolean
  onToggle: () => unknown
  /** The block that lists the cards. */
  children: ReactNode
}

/** The chosen card, and a list that drops down under it. Unlike `CardPicker`, it leaves the list to a block. */
export function CardDropdown({ label, chosen, button, open, onToggle, children }: Props) {
  const list = useId()
  return (
    <section className={styles.cardPicker} aria-label={label}>
      <div className={styles.cardRows}>
        {chosen}
        {button && (
          <button type="button" className={styles.cardRow} aria-expanded={open} aria-controls={list} onClick={() => onToggle()}>
            {typeof button === 'string' ? <b className={styles.cardTexts}>{button}</b> : button}
            <Icon icon={chevronDown} />
          </button>
        )}
      </div>
      {open && (
        <div id={list} className={styles.dropped}>
          {children}
        </div>
      )}
    </section>
  )
}

/** A card in one line, for the button of a `CardDropdown`. */
export const CardSummary = ({ type, title, number }: { type: string; title: string; number: string }) => (
  <>
    <CardPicture type={type} />
    <span className={styles.cardTexts}>
      <b>{title}</b>
      <span className={styles.cardNumber}>{number}</span>
    </span>
  </>
)
