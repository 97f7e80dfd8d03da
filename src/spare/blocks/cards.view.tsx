import { LocalUserCardsRec } from '@/model/local'
import { view } from '@/runtime/view'
import { CardChoices, Points } from '@/ui/cards/CardRow'
import CardTitle from '@/ui/cards/CardTitle.view'
import styles from './blocks.module.css'
import * as blocks from './cards'

export const CardTitle_BAK_8_26_18 = view(blocks.CardTitle_BAK_8_26_18, (block, slots) => (
  <div className={styles.slidingList}>{CardTitle.draw(block, slots)}</div>
))

export const CardDetail = view(blocks.CardDetail, block => (
  <CardChoices
    cards={[LocalUserCardsRec({ CardType: '1', NameOnCard: block.CardDetailsName, CardNumber: block.CardDetailsCardNo })]}
    onPick={block.Action1}
    end={() => <Points>{block.CardDetailsPoints}</Points>}
  />
))
