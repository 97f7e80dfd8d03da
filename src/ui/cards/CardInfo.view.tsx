import { view } from '../../runtime/view'
import { CardPicture } from './CardFace'
import { CardInfo } from './CardInfo'
import { Points } from './CardRow'

export default view(CardInfo, card => (
  <div className="card-row card-info">
    {card.InCardInfoCardType && <CardPicture type={card.InCardInfoCardType} />}
    <span className="card-facts">
      <b>{card.InCardInfoName}</b>
      <span className="card-number">{card.InCardInfoCardNo}</span>
    </span>
    <Points>{card.InCardInfoPoints}</Points>
  </div>
))
