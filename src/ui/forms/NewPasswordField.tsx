import { useEffect, useState } from 'react'
import { CheckPasswordStrength } from '@/model/operations/signin'
import { inBackground } from '@/runtime/errors'
import { useCall } from '@/runtime/view'
import type { FieldProps } from '@/ui/kit/Field'
import { PasswordField } from './PasswordField'
import { strengthBar } from './StrengthBar'

/** A password with the server's rating below it. The rating is only a hint: if the call fails, the bar stays as it is. */
export function NewPasswordField(field: FieldProps) {
  const call = useCall()
  const [rating, setRating] = useState('')
  const Password = field.value
  useEffect(() => {
    if (Password === '') return setRating('')
    let isCurrent = true
    inBackground('CheckPasswordStrength', async () => {
      const { PasswordStrength } = await call(CheckPasswordStrength, { Password })
      if (isCurrent) setRating(PasswordStrength)
    })
    return () => {
      isCurrent = false
    }
  }, [call, Password])
  return <PasswordField {...field} holds="new password" strength={strengthBar(rating)} />
}
