import type { PopupRec } from '../../model/state'
import { showFeedback } from '../../runtime/feedback'

/**
 * Tells what has come of something that must not be done twice, also to somebody who has pressed the back key
 * meanwhile: the popup is gone with its screen, so they get a message.
 */
export function tellOutcome<P extends PopupRec>(it: { isLeft(): boolean; Popup: P }, popup: P): void {
  if (it.isLeft()) showFeedback(popup.MessageType === 1 ? 'success' : 'error', popup.Message)
  else it.Popup = popup
}
