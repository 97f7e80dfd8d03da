import { text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { onStored } from '@/store/database'
import { LocalPerksImages } from '@/store/tables'

/** A perk's picture, from the phone. Despite its name, `PerksID` is the id of the picture. */
export class PerksImage extends Block('Perks', 'PerksImage', { PerksID: text() }) {
  GetLocalPerksImage = this.load(() => LocalPerksImages.Get(Number(this.PerksID)))

  /** On a new phone the pictures come after their perks. */
  override OnInitialize() {
    this.onLeave(onStored(LocalPerksImages, () => !this.GetLocalPerksImage.value && this.GetLocalPerksImage.reload()))
  }

  override OnParametersChanged() {
    return this.GetLocalPerksImage.refresh()
  }
}
