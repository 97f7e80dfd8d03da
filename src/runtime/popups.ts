import { PopupRec } from '@/model/state'
import { NO_REASON } from './errors'
import { makeLive } from './live'

type Action = () => unknown

/** What a popup's controls do. An action runs behind the waiting overlay. If it throws, the popup stays open. */
interface PopupActions {
  /** The single button, or the cancel button of a question. */
  readonly onClose?: Action
  readonly onConfirm?: Action
  /** Words of the message that are links: `{ here: () => this.ResendCode() }`. */
  readonly links?: Readonly<Record<string, Action>>
}

interface OpenPopup extends PopupRec, PopupActions {}

/** The one message popup of a screen, shared with its blocks. It closes by itself and disappears with the screen. */
export class Popups {
  current: OpenPopup | undefined = undefined
  /** The phone's back key does a step of the screen instead of closing the popup. */
  leavesBackKey = false

  constructor() {
    makeLive(this)
  }

  /** Opens a popup in place of the current one. A record with `Hidden` set opens nothing. */
  show(popup: Partial<OpenPopup>): void {
    if (!popup.Hidden) this.current = { ...PopupRec({ Hidden: false }), ...popup }
  }

  error(Message: string, onClose?: Action): void {
    this.show({ Message: Message || NO_REASON, MessageType: 0, onClose })
  }

  success(Message: string, onClose?: Action): void {
    this.show({ Message, MessageType: 1, onClose })
  }

  notice(Message: string, onClose?: Action): void {
    this.show({ Message, MessageType: 2, onClose })
  }

  /** A question with two buttons: "YES" and "CANCEL", unless `more` names others. */
  confirm(Message: string, onConfirm: Action, more: Partial<OpenPopup> = {}): void {
    this.show({ Message, MessageType: 0, Type: 'confirm', onConfirm, ...more })
  }

  close(): void {
    this.current = undefined
  }
}
