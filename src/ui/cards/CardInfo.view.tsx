/*
 * Draws one line from the values that the host passes in, not from a stored card. Without a card
 * type the picture is left out, and the texts remain.
 */
import { view } from '@/runtime/view'
import { classes } from '@/ui/kit/classes'
import { CardPicture } from './CardFace'
import { CardInfo } from './CardInfo'
import { Points } from './CardRow'
import styles from './cards.module.css'

export default view(CardInfo, card => (
  <div className={classes(styles.cardRow, styles.cardInfo)}>
    {card.InCardInfoCardType && <CardPicture type={card.InCardInfoCardType} />}
    <span className={styles.cardTexts}>
      <b>{card.InCardInfoName}</b>
      <span className={styles.cardNumber}>{card.InCardInfoCardNo}</span>
    </span>
    <Points>{card.InCardInfoPoints}</Points>
  </div>
))
