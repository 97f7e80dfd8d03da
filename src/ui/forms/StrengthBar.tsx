import { ProgressbarRec } from '../../model/state'
import './forms.css'

const bars = new Map([
  ['weak', { Percentage: 30, Color: { Color: 'Red' } }],
  ['normal', { Percentage: 50, Color: { Color: 'Orange' } }],
  ['strong', { Percentage: 100, Color: { Color: 'Green' } }],
])

/** The bar for the server's rating of a password. */
export const strengthBar = (PasswordStrength: string) => ProgressbarRec({ ...bars.get(PasswordStrength), Text: PasswordStrength })

export function StrengthBar({ Percentage, Color, Text }: ProgressbarRec) {
  return (
    <div className={`strength ${Color.Color}`}>
      <div className="strength-track">
        <div style={{ width: `${Percentage}%` }} />
      </div>
      <output aria-label="Password strength">{Text}</output>
    </div>
  )
}
