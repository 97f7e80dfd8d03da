import { integer, text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { onStored } from '@/store/database'
import { LocalPerksImages } from '@/store/tables'

const camelCase = (name: string) => name.replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase())

/** A perk's picture, from the phone. Despite its name, `PerksID` is the id of the picture. */
export class PerksImage extends Block(
  'Perks',
  'PerksImage',
  { PerksID: text(), ImageHeight: integer(), CustomStyle: text(), CustomClass: text() },
  { OnClickImageEvent: [] },
) {
  GetLocalPerksImage = this.load(() => LocalPerksImages.Get(Number(this.PerksID)))

  /** Without a height and a style, the host's box gives the size. */
  get style(): Record<string, string> | undefined {
    if (this.ImageHeight === 0 && this.CustomStyle === '') return undefined
    const own = this.ImageHeight > 0 ? { height: `${this.ImageHeight}px` } : undefined
    const custom = [...this.CustomStyle.matchAll(/([\w-]+)\s*:([^;]+)/g)].map(([, name = '', value = '']) => [
      camelCase(name),
      value.trim(),
    ])
    return { ...own, ...Object.fromEntries(custom) }
  }

  /** On a new phone the pictures come after their perks. */
  override OnInitialize() {
    this.onLeave(onStored(LocalPerksImages, () => !this.GetLocalPerksImage.value && this.GetLocalPerksImage.reload()))
  }

  override OnParametersChanged() {
    return this.GetLocalPerksImage.refresh()
  }

  OnClickImage() {
    return this.OnClickImageEvent()
  }
}
