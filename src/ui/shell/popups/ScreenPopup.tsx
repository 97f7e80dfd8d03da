import { observer } from 'mobx-react-lite'
import type { PartInstance } from '@/runtime/instance'
import { Dialog } from '@/ui/kit/Layer'
import PopMessage from './PopMessage.view'

/** Draws the popup that the screen or one of its blocks has opened with `this.popup`. */
export const ScreenPopup = observer(({ screen }: { screen: PartInstance }) => {
  const { popups } = screen
  const popup = popups.current
  if (!popup) return null
  const closeAfter = (action?: () => unknown) => async () => {
    if (action) await screen.busy(action)
    // The action may have opened another popup.
    if (popups.current === popup) popups.close()
  }
  const links = Object.entries(popup.links ?? {}).map(([text, action]) => [text, () => screen.attempt(closeAfter(action))])
  return (
    <Dialog key={popup.Message} role="alertdialog" label={popup.Message} takesBackKey={!popups.leavesBackKey}>
      <PopMessage
        Message={popup.Message}
        MessageType={popup.MessageType}
        PopupType={popup.Type}
        CloseText={popup.CloseText}
        ConfirmText={popup.ConfirmText}
        CancelText={popup.CancelText}
        OnOk={closeAfter(popup.onClose)}
        OnCancel={closeAfter(popup.onClose)}
        OnConfirm={closeAfter(popup.onConfirm)}
        links={Object.fromEntries(links)}
      />
    </Dialog>
  )
})
