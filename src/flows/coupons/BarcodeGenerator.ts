import { integer, text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** A CODE128 barcode that fills the width of its host. `BarWidth` and `BarcodeHeight` set its proportions. */
export class BarcodeGenerator extends Block('Common', 'BarcodeGenerator', {
  BarcodeValue: text(),
  BarcodeHeight: integer(60),
  BarWidth: integer(1),
}) {
  Bars = this.load(() => this.Generate())

  /** The encoder is large, so it is loaded with the first barcode. */
  async Generate() {
    if (this.BarcodeValue === '') return undefined
    return (await import('./code128')).encode(this.BarcodeValue)
  }

  override OnParametersChanged() {
    return this.Bars.refresh()
  }
}
