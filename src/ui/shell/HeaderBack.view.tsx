import { IonIcon } from '@ionic/react'
import { chevronBackOutline } from 'ionicons/icons'
import type { ReactNode } from 'react'
import { view } from '../../runtime/view'
import { HeaderBack } from './HeaderBack'
import './HeaderBack.css'

export default view(HeaderBack, (header, { children }: { children?: ReactNode }) => (
  <header className="header-back">
    <button type="button" className="icon" aria-label="Back" onClick={header.OnClickBack}>
      <IonIcon icon={chevronBackOutline} />
    </button>
    {children && <h1>{children}</h1>}
  </header>
))
