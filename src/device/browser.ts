/** Web pages that are shown in a frame inside the app. */

/** Only http and https addresses may be opened. */
export const isWebAddress = (address: string) => URL.canParse(address) && /^https?:$/.test(new URL(address).protocol)

/** The frame's current address. It is empty for another origin, because the browser hides it. */
export function addressIn(frame: HTMLIFrameElement): string {
  try {
    return frame.contentWindow?.location.href ?? ''
  } catch {
    return ''
  }
}
