import { view } from '../../runtime/view'
import { Form } from '../forms/Form'
import { restrict } from '../forms/masks'
import { TextField } from '../forms/TextField'
import HeaderBack from '../shell/HeaderBack.view'
import { Popup } from '../shell/Popup'
import { OTPTemplate } from './OTPTemplate'
import './verify.css'

const sixDigits = restrict(/\d/, 6)

/** What the field holds, one digit in each box. The field itself lies over them, unseen. */
const Boxes = ({ code }: { code: string }) => (
  <div className="code-boxes" aria-hidden>
    {[0, 1, 2, 3, 4, 5].map(at => (
      <span key={at} className={at === code.length ? 'next' : ''}>
        {code[at]}
      </span>
    ))}
  </div>
)

/** Ends the popup's text about too many wrong codes. */
function AnotherCode({ block }: { block: OTPTemplate }) {
  if (block.ReqType !== 'REG1') {
    return (
      <p>
        Please click{' '}
        <button type="button" className="word" onClick={block.OnClickHere}>
          here
        </button>{' '}
        to resend a new OTP.
      </p>
    )
  }
  return (
    <p>
      You may choose to request for{' '}
      <button type="button" className="word" onClick={block.OnClickHere}>
        new OTP
      </button>{' '}
      or proceed with an{' '}
      <button type="button" className="word" onClick={block.RedirectAlternativeSecurity}>
        alternative security method.
      </button>
    </p>
  )
}

export default view(OTPTemplate, block => (
  <div className="verify">
    <HeaderBack />
    <Form className="verify-form" onSubmit={block.OnClickNext}>
      <h1>Enter your code</h1>
      <p>
        It comes in a text message to <b>{block.MobileNumber}</b>.
      </p>
      <div className="code">
        <TextField
          label="Six-digit code"
          inputMode="numeric"
          autoComplete="one-time-code"
          autoFocus
          mask={sixDigits}
          value={block.SMScode}
          onChange={block.OnChangeCode}
          error={block.Incomplete && 'Please enter all six digits.'}
          before={<Boxes code={block.SMScode} />}
        />
      </div>
      <button type="submit" className="primary">
        Confirm
      </button>
      <button type="button" className="link" aria-disabled={block.CounterValue > 0} onClick={block.OnClickResend}>
        {block.CounterValue > 0 ? `Send a new code in ${block.CounterValue} s` : 'Send a new code'}
      </button>
    </Form>
    <Popup popup={block.Popup} OnOk={block.ClosePopup}>
      {block.Popup.offersCode && <AnotherCode block={block} />}
    </Popup>
  </div>
))
