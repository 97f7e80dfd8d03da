import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { CardTitle } from '@/ui/cards/CardTitle'

/** The older `CardTitle`. A chosen card does not become the primary card. */
export class CardTitle_BAK_8_26_18 extends CardTitle {
  static override readonly part = 'CardTitle_BAK_8_26_18'

  protected override async UpdateLocalUserInfo() {}
}

/** One card. A tap passes its values to the host. */
export class CardDetail extends Block(
  'Common',
  'CardDetail',
  { CardDetailsName: text(), CardDetailsCardNo: text(), CardDetailsPoints: text() },
  { Event1: [text(), text(), text()] },
) {
  Action1() {
    return this.Event1(this.CardDetailsName, this.CardDetailsCardNo, this.CardDetailsPoints)
  }
}
