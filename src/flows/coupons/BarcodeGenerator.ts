import { integer, text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** The encoder is large, so no screen waits for it to open. */
export const loadEncoder = () => import('./code128')

/** A CODE128 barcode that fills the width of its host. `BarWidth` and `BarcodeHeight` set its proportions. */
export class BarcodeGenerator extends Block('Common', 'BarcodeGenerator', {
  BarcodeValue: text(),
  BarcodeHeight: integer(60),
  BarWidth: integer(1),
}) {
  Bars = this.load(() => this.Generate())

  async Generate() {
    if (this.BarcodeValue === '') return undefined
    return (await loadEncoder()).encode(this.BarcodeValue)
  }

  override OnParametersChanged() {
    return this.Bars.refresh()
  }
}
