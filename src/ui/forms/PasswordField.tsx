import { useState } from 'react'
import type { ProgressbarRec } from '@/model/state'
import { FieldButton } from '@/ui/kit/Field'
import { Icon } from '@/ui/kit/Icon'
import { eyeOffOutline, eyeOutline } from '@/ui/kit/icons'
import { TextField, type TextFieldProps } from '@/ui/kit/TextField'
import { StrengthBar } from './StrengthBar'

interface Props extends Omit<TextFieldProps, 'type' | 'autoComplete' | 'after'> {
  /** Tells the phone's password manager whether to fill in, suggest a new password, or do nothing. */
  holds: 'password' | 'new password' | 'answer'
  strength?: ProgressbarRec
}

// Password managers ignore `autocomplete="off"`. They leave a field alone only if it is marked as a one-time code.
const purpose = { password: 'current-password', 'new password': 'new-password', answer: 'one-time-code' }

/** Hidden text that can be shown. */
export function PasswordField({ holds, strength, ...field }: Props) {
  const [shown, setShown] = useState(false)
  const showPassword = () => setShown(!shown)
  return (
    <div>
      <TextField
        {...field}
        type={shown ? 'text' : 'password'}
        autoComplete={purpose[holds]}
        after={
          <FieldButton
            aria-label={`Show ${field.label}`}
            aria-pressed={shown}
            onPointerDown={event => event.preventDefault()} // the field keeps the keyboard open
            onClick={showPassword}
          >
            <Icon icon={shown ? eyeOffOutline : eyeOutline} />
          </FieldButton>
        }
      />
      {strength && <StrengthBar {...strength} />}
    </div>
  )
}
