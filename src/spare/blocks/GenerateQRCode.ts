import { drawCode } from '@/flows/virtualCard/GenerateQRCode'
import { text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** The older QR code: always 200 pixels wide, and without a caption. */
export class GenerateQRCode extends Block('VirtualCard_old', 'GenerateQRCode', { Expression: text() }) {
  QRCodeObj = this.load(() => drawCode(this.Expression))
}
