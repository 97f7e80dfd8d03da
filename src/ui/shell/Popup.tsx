import type { ReactNode } from 'react'
import type { PopupRec } from '../../model/state'
import { Layer } from '../../runtime/Layer'
import PopMessage from './PopMessage.view'

/**
 * A screen's message popup, shown while its record's `Hidden` is false. The handlers close it by setting
 * that; a question whose "no" does no more than close needs no `OnCancel`.
 */
export function Popup({
  popup,
  OnOk,
  OnConfirm,
  OnCancel = OnOk,
  children,
}: {
  popup: PopupRec
  OnOk: () => unknown
  OnConfirm?: () => unknown
  OnCancel?: () => unknown
  children?: ReactNode
}) {
  if (popup.Hidden) return null
  return (
    <Layer role="alertdialog" label={popup.Message} className="popup">
      <PopMessage
        Message={popup.Message}
        MessageType={popup.MessageType}
        PopupType={popup.Type}
        CloseText={popup.CloseText}
        ConfirmText={popup.ConfirmText}
        CancelText={popup.CancelText}
        OnOk={OnOk}
        OnConfirm={OnConfirm}
        OnCancel={OnCancel}
      >
        {children}
      </PopMessage>
    </Layer>
  )
}
