import { ProgressbarRec } from '@/model/state'
import { classes } from '@/ui/kit/classes'
import styles from './StrengthBar.module.css'

const bars = new Map([
  ['weak', { Percentage: 30, Color: { Color: 'Red' } }],
  ['normal', { Percentage: 50, Color: { Color: 'Orange' } }],
  ['strong', { Percentage: 100, Color: { Color: 'Green' } }],
])

/** The bar for the server's rating of a password. */
export const strengthBar = (PasswordStrength: string) => ProgressbarRec({ ...bars.get(PasswordStrength), Text: PasswordStrength })

const COLORS: Record<string, string | undefined> = { Red: styles.Red, Orange: styles.Orange, Green: styles.Green }

export function StrengthBar({ Percentage, Color, Text }: ProgressbarRec) {
  return (
    <div className={classes(styles.strength, COLORS[Color.Color])}>
      <div className={styles.strengthTrack}>
        <div style={{ width: `${Percentage}%` }} />
      </div>
      <output aria-label="Password strength">{Text}</output>
    </div>
  )
}
