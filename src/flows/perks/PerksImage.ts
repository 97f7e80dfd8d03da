import { integer, text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { LocalPerksImages } from '@/store/tables'
import { storedPicture } from '@/ui/catalogue/storedPicture'

const camelCase = (name: string) => name.replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase())

/** The id counts as a text, so "007" is not 7. */
const imageOf = async (id: string) => (String(Number(id)) === id ? LocalPerksImages.Get(Number(id)) : undefined)

/** A perk's picture, from the phone. Despite its name, `PerksID` is the id of the picture. */
export class PerksImage extends Block(
  'Perks',
  'PerksImage',
  { PerksID: text(), ImageHeight: integer(), CustomStyle: text(), CustomClass: text() },
  { OnClickImageEvent: [] },
) {
  GetLocalPerksImage = storedPicture(this, [LocalPerksImages], async () => (await imageOf(this.PerksID))?.IMAGE_BINARY)

  /** The host's style comes last, so it wins. */
  get style(): Record<string, string> {
    const custom = [...this.CustomStyle.matchAll(/([\w-]+)\s*:([^;]+)/g)].map(([, name = '', value = '']) => [
      camelCase(name),
      value.trim(),
    ])
    return { boxShadow: 'var(--shadow)', height: `${this.ImageHeight}px`, ...Object.fromEntries(custom) }
  }

  override OnParametersChanged() {
    return this.GetLocalPerksImage.refresh()
  }

  OnClickImage() {
    return this.OnClickImageEvent()
  }
}
