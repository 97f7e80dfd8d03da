import { integer, text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** Draws a text as a QR code, once. A host that has another text creates the block anew. */
export class GenerateQRCode extends Block('VirtualCard', 'GenerateQRCode', { Expression: text(), WidthAndHeight: integer(200) }) {
  QRCodeObj = this.load(() => drawCode(this.Expression))
}

/** The renderer is large, so it is loaded apart from the card. */
export const loadRenderer = () => import('./qrPicture')

export const drawCode = async (text: string) => (text === '' ? undefined : (await loadRenderer()).qrPicture(text))
