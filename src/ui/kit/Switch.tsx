import { defineCustomElement, IonToggle as Element } from '@ionic/core/components/ion-toggle.js'
import type { ReactNode } from 'react'
import { useReducer } from 'react'
import { classes } from './classes'
import type { FieldProps } from './Field'
import { ionic } from './ionic'
import styles from './Switch.module.css'

type Change = CustomEvent<{ checked: boolean }>

const IonToggle = ionic<Element, { onSwitch(event: Change): void }>('ion-toggle', Element, defineCustomElement, { onSwitch: 'ionChange' })

interface Props extends Omit<FieldProps<boolean>, 'label' | 'error'> {
  className?: string
  children: ReactNode
}

/** A line with its text and a switch at the end. It always shows `value`, also when the screen refuses a change. */
export function Switch({ value, onChange, disabled, className, children }: Props) {
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  function change({ detail }: Change) {
    onChange(detail.checked)
    redraw()
  }
  return (
    <div className={classes(styles.row, className)}>
      <IonToggle className={styles.switch} justify="space-between" checked={value} disabled={disabled} onSwitch={change}>
        {children}
      </IonToggle>
    </div>
  )
}
