import { defineCustomElement, IonIcon as Element } from '@ionic/core/components/ion-icon.js'
import { ionic } from './ionic'

const IonIcon = ionic('ion-icon', Element, defineCustomElement)

/** An icon from `./icons`. Screen readers skip it unless it has a label. */
export const Icon = ({ icon, label, className }: { icon: string; label?: string; className?: string }) => (
  <IonIcon icon={icon} className={className} {...(label ? { 'aria-label': label } : { 'aria-hidden': 'true' })} />
)
