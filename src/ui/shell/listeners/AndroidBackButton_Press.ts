import { onBackKey } from '@/device/backKey'
import { boolean } from '@/model/fields'
import { Block } from '@/runtime/part'

/** Takes over the phone's back key. With `IsDefault` it goes back; otherwise it raises its event. */
export class AndroidBackButton_Press extends Block(
  'Common',
  'AndroidBackButton_Press',
  { IsDefault: boolean() },
  { onBackKeyDown_Event: [] },
) {
  override OnReady() {
    this.onLeave(onBackKey(() => (this.IsDefault ? this.back() : void this.onBackKeyDown_Event())))
  }
}
