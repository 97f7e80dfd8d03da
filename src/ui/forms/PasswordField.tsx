import { IonIcon } from '@ionic/react'
import { eyeOffOutline, eyeOutline } from 'ionicons/icons'
import { useState } from 'react'
import type { ProgressbarRec } from '../../model/state'
import { StrengthBar } from './StrengthBar'
import { TextField, type TextFieldProps } from './TextField'

interface Props extends Omit<TextFieldProps, 'type' | 'autoComplete' | 'after'> {
  /** What the phone's password manager may do here: fill in, suggest and keep, or nothing at all. */
  holds: 'password' | 'new password' | 'answer'
  strength?: ProgressbarRec
}

// A manager takes every hidden field for a password, "off" or not, unless it is said to hold a code.
const purpose = { password: 'current-password', 'new password': 'new-password', answer: 'one-time-code' }

/** Hidden text that can be shown. */
export function PasswordField({ holds, strength, ...field }: Props) {
  const [shown, setShown] = useState(false)
  return (
    <div>
      <TextField
        {...field}
        type={shown ? 'text' : 'password'}
        autoComplete={purpose[holds]}
        after={
          <button
            type="button"
            className="field-button"
            aria-label={`Show ${field.label}`}
            aria-pressed={shown}
            onPointerDown={event => event.preventDefault()} // the field keeps the keyboard open
            onClick={() => setShown(!shown)}
          >
            <IonIcon aria-hidden icon={shown ? eyeOffOutline : eyeOutline} />
          </button>
        }
      />
      {strength && <StrengthBar {...strength} />}
    </div>
  )
}
