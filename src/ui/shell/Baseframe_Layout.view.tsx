import { IonContent, IonFooter } from '@ionic/react'
import type { ReactNode } from 'react'
import { view } from '../../runtime/view'
import { Baseframe_Layout } from './Baseframe_Layout'

interface Slots {
  children?: ReactNode
  bottom?: ReactNode
}

export default view(Baseframe_Layout, (_, { children, bottom }: Slots) => (
  <div className="ion-page">
    <IonContent>{children}</IonContent>
    {bottom && <IonFooter>{bottom}</IonFooter>}
  </div>
))
