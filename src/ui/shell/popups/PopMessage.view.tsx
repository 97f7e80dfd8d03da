import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { Icon } from '@/ui/kit/Icon'
import { alert, checkmark, help, information } from '@/ui/kit/icons'
import type { Links } from '@/ui/kit/LinkedText'
import { LinkedText } from '@/ui/kit/LinkedText'
import { PopMessage } from './PopMessage'
import styles from './PopMessage.module.css'

const QUESTION = { className: styles.popQuestion, name: 'Question', icon: help }
const NOTICE = { className: styles.popNotice, name: 'Notice', icon: information }
const KINDS = [
  { className: styles.popError, name: 'Error', icon: alert },
  { className: styles.popSuccess, name: 'Success', icon: checkmark },
  NOTICE,
]

/** A message with more characters is aligned left, not centred. */
const LONG = 200

export default view(PopMessage, (pop, { links }: { links?: Links }) => {
  const isQuestion = pop.PopupType === 'confirm'
  const isWarning = isQuestion && pop.MessageType === 0
  const { className, name, icon } = isWarning ? QUESTION : (KINDS[pop.MessageType] ?? NOTICE)
  // Only a warning starts on the button that changes nothing.
  const startsOnConfirm = isQuestion && !isWarning
  return (
    <div className={classes(styles.popMessage, className)}>
      <div className={styles.popMessageText}>
        <Icon icon={icon} label={name} />
        <p className={classes(pop.Message.length > LONG && styles.popLong)}>
          <LinkedText text={pop.Message} links={links} />
        </p>
      </div>
      <div className={styles.popMessageButtons}>
        <Button
          kind={isQuestion ? 'secondary' : 'primary'}
          data-closes
          autoFocus={!startsOnConfirm}
          onClick={isQuestion ? pop.OnClickCancel : pop.OnClickOk}
        >
          {isQuestion ? pop.CancelText || 'CANCEL' : pop.CloseText || 'OK'}
        </Button>
        {isQuestion && (
          <Button autoFocus={startsOnConfirm} onClick={pop.OnClickConfirm}>
            {pop.ConfirmText || 'YES'}
          </Button>
        )}
      </div>
    </div>
  )
})
