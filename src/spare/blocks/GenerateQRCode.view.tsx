import { view } from '@/runtime/view'
import { GenerateQRCode } from './GenerateQRCode'

export default view(
  GenerateQRCode,
  ({ QRCodeObj }) => QRCodeObj.value && <img src={QRCodeObj.value} alt="QR code" width={200} height={200} />,
)
