import { drawingSVG, qrcode } from 'bwip-js/browser'

/** The address of a picture that shows the text as a QR code. */
export const qrPicture = (text: string) => `data:image/svg+xml,${encodeURIComponent(qrcode({ bcid: 'qrcode', text }, drawingSVG()))}`
