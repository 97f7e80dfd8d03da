/*
 * Draws one of two dialogs over the card page, or nothing, depending on the screen's `ModuleName`.
 * All state lives in the screen object, and the buttons only call back into it: both dialogs can
 * close, and only YES starts the removal. As an observer it draws again when the values it read
 * change.
 */
import { observer } from 'mobx-react-lite'
import { CardFace } from '@/ui/cards/CardFace'
import { Button } from '@/ui/kit/Button'
import { Dialog } from '@/ui/kit/Layer'
import type { CardDetails } from './CardDetails'
import styles from './ModulePopup.module.css'

/** The last question before a card is removed, or the notice that one was added. */
export const ModulePopup = observer(({ screen }: { screen: CardDetails }) => {
  const card = screen.GetSelectedCard.value
  // Even with `ShowModulePopup` set, nothing appears until both the selected card and the card
  // count are there.
  if (!screen.ShowModulePopup || !card || !screen.GetLocalUserCardCount.hasValue) return null
  if (screen.ModuleName === 'addcard') {
    return (
      <Dialog label="Card added" className={styles.popup}>
        <CardFace card={card} />
        <p>
          <b>{`${card.CardType === '1' ? 'TAVO' : 'ORLA PRESTIGE'} ${card.CardNumber}`}</b> has been added to your account.
        </p>
        <Button data-closes autoFocus onClick={screen.CloseModulePopup}>
          Ok
        </Button>
      </Dialog>
    )
  }
  // An unknown or empty name must not end in a question about removal.
  if (screen.ModuleName !== 'removecard') return null
  const question = screen.IsLastCard
    ? 'Are you sure you want to remove this card? Doing so will deactivate your account.'
    : 'Are you sure you want to remove this card from this account? Your account and your other cards stay.'
  return (
    <Dialog role="alertdialog" label={question} className={styles.popup}>
      <CardFace card={card} />
      <p>{question}</p>
      <div className={styles.buttons}>
        <Button kind="secondary" data-closes onClick={screen.CloseModulePopup}>
          NO
        </Button>
        <Button onClick={screen.RemoveCard}>YES</Button>
      </div>
    </Dialog>
  )
})
