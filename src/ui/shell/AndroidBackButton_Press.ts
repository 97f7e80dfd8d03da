import { onBackKey } from '../../device/backKey'
import { boolean } from '../../model/fields'
import { Block } from '../../runtime/part'

/** Takes over the phone's back key while its screen is shown: goes back itself, or lets the screen decide. */
export class AndroidBackButton_Press extends Block(
  'Common',
  'AndroidBackButton_Press',
  { IsDefault: boolean() },
  { onBackKeyDown_Event: [] },
) {
  override OnReady() {
    this.whileHere(onBackKey(() => (this.IsDefault ? this.back() : void this.onBackKeyDown_Event())))
  }
}
