import { IonIcon } from '@ionic/react'
import { alert, checkmark, help, information } from 'ionicons/icons'
import type { ReactNode } from 'react'
import { view } from '../../runtime/view'
import { PopMessage } from './PopMessage'
import './PopMessage.css'

const QUESTION = { look: 'question', name: 'Question', icon: help }
const NOTICE = { look: 'notice', name: 'Notice', icon: information }
const KINDS = [{ look: 'error', name: 'Error', icon: alert }, { look: 'success', name: 'Success', icon: checkmark }, NOTICE]

/** From here on a text is read line by line, and no longer stands in the middle. */
const LONG = 200

export default view(PopMessage, (pop, { children }: { children?: ReactNode }) => {
  const asks = pop.PopupType === 'confirm'
  const { look, name, icon } = asks && pop.MessageType === 0 ? QUESTION : (KINDS[pop.MessageType] ?? NOTICE)
  return (
    <section className={`panel pop-message pop-${look}`}>
      <div className="pop-message-text">
        <IonIcon icon={icon} aria-label={name} />
        <p className={pop.Message.length > LONG ? 'pop-long' : ''}>{pop.Message}</p>
        {children}
      </div>
      <div className="pop-message-buttons">
        <button
          type="button"
          className={asks ? 'secondary' : 'primary'}
          data-closes
          // biome-ignore lint/a11y/noAutofocus: the popup has the focus already, and this is its safe answer
          autoFocus
          onClick={asks ? pop.OnClickCancel : pop.OnClickOk}
        >
          {asks ? pop.CancelText || 'CANCEL' : pop.CloseText || 'OK'}
        </button>
        {asks && (
          <button type="button" className="primary" onClick={pop.OnClickConfirm}>
            {pop.ConfirmText || 'YES'}
          </button>
        )}
      </div>
    </section>
  )
})
