import { defineCustomElement as defineSegment, IonSegment as Segment } from '@ionic/core/components/ion-segment.js'
import { defineCustomElement as defineButton, IonSegmentButton as SegmentButton } from '@ionic/core/components/ion-segment-button.js'
import { classes } from './classes'
import type { FieldProps } from './Field'
import { ionic } from './ionic'
import styles from './Tabs.module.css'

type Change = CustomEvent<{ value: number }>

const IonSegment = ionic<Segment, { onTab(event: Change): void }>('ion-segment', Segment, defineSegment, { onTab: 'ionChange' })
const IonSegmentButton = ionic('ion-segment-button', SegmentButton, defineButton)

/** The tabs inside a screen. `value` is the index of the selected one; the screen draws its content. */
export const Tabs = ({
  label,
  tabs,
  value,
  onChange,
  small,
}: Pick<FieldProps<number>, 'label' | 'value' | 'onChange'> & {
  tabs: readonly string[]
  /** For long titles, which may then wrap. */
  small?: boolean
}) => (
  <IonSegment
    className={classes(styles.tabs, small && styles.small)}
    aria-label={label}
    scrollable
    value={value}
    onTab={({ detail }) => onChange(detail.value)}
  >
    {tabs.map((tab, index) => (
      <IonSegmentButton key={tab} value={index}>
        {tab}
      </IonSegmentButton>
    ))}
  </IonSegment>
)
