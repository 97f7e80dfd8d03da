import type { ReactNode } from 'react'
import { view } from '@/runtime/view'
import { limitInput } from '@/ui/forms/masks'
import { Button } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { FormPage } from '@/ui/kit/FormPage'
import { TextField } from '@/ui/kit/TextField'
import { OTPTemplate } from './OTPTemplate'
import styles from './OTPTemplate.module.css'

const sixDigits = limitInput(/\d/, 6)

/** Shows the code, one digit in each box. The real field lies over the boxes and is invisible. */
const Boxes = ({ code }: { code: string }) => (
  <div className={styles.boxes} aria-hidden="true">
    {[0, 1, 2, 3, 4, 5].map(at => (
      <span key={at} className={classes(at === code.length && styles.next)}>
        {code[at]}
      </span>
    ))}
  </div>
)

export default view(OTPTemplate, (block, { actions }: { actions?: ReactNode }) => (
  <FormPage
    actions={actions}
    title="Enter your code"
    intro={
      block.shownNumber && (
        <p>
          It comes in a text message to <b>{block.shownNumber}</b>.
        </p>
      )
    }
    action="Confirm"
    onSubmit={block.OnClickNext}
    more={
      <Button kind="link" aria-disabled={block.CounterValue > 0} onClick={block.OnClickResend}>
        {block.CounterValue > 0 ? `Send a new code in ${block.CounterValue} s` : 'Send a new code'}
      </Button>
    }
  >
    <TextField
      label="Six-digit code"
      className={styles.code}
      inputMode="numeric"
      autoComplete="one-time-code"
      autoFocus
      mask={sixDigits}
      value={block.SMScode}
      onChange={block.OnChangeCode}
      error={block.Incomplete && 'Please enter all six digits.'}
      before={<Boxes code={block.SMScode} />}
    />
  </FormPage>
))
