import { groupedCardNumber } from '@/core/cardFormat'
import type { LocalUserCardsRec } from '@/model/local'
import { CardArt } from '@/ui/cards/CardFace'
import { tier } from '@/ui/cards/card'
import { Wordmark } from '@/ui/shell/content/Wordmark'
import styles from './CardSide.module.css'

interface Props {
  /** Makes an expired or blocked card grey. */
  card?: LocalUserCardsRec
  premium: boolean
  number: string
  sequence?: string
  expiry?: string
  name: string
}

/** The front of the virtual card. It is a picture: its texts grow with its width, not with the type size. */
export const CardSide = ({ card, premium, number, sequence, expiry, name }: Props) => (
  <span className={styles.tilted}>
    <CardArt card={card} type={premium ? '2' : '1'} className={styles.card}>
      <span className={styles.top}>
        <Wordmark className={styles.logo} />
        <span>{premium ? ((card && tier(card)) ?? 'Orla Vadidevi') : 'Orla Merit'}</span>
      </span>
      <span className={styles.facts}>
        <span className={styles.number}>
          {groupedCardNumber(number)
            .split(' ')
            .map((group, at) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: groups may be equal, and never move
              <span key={at}>{group}</span>
            ))}
        </span>
        {sequence && <span>({sequence})</span>}
        <span className={styles.expiry}>{expiry}</span>
      </span>
      <span className={styles.name}>{name}</span>
    </CardArt>
  </span>
)
