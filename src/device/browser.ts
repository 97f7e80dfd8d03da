/** Pages of the web, shown inside the app in a frame. */

/** Whether an address is the web's, and so one that may be opened. */
export const isWebAddress = (address: string) => URL.canParse(address) && /^https?:$/.test(new URL(address).protocol)

/** Where the page in a frame is by now. Pages of other servers keep that to themselves. */
export function addressIn(frame: HTMLIFrameElement): string {
  try {
    return frame.contentWindow?.location.href ?? ''
  } catch {
    return ''
  }
}
