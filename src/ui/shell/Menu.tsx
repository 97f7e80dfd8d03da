import { IonIcon } from '@ionic/react'
import { person } from 'ionicons/icons'
import { Layer } from '../../runtime/Layer'
import { userId } from '../../runtime/member'
import './Menu.css'

/** The side menu, as far as it is out. Guests find it empty. */
export const Menu = ({ out, onClose }: { out: number; onClose: () => void }) => (
  <Layer label="Menu" className="menu">
    <button type="button" className="menu-outside" data-closes aria-label="Close the menu" onClick={onClose} />
    <div className="menu-panel" style={{ transform: `translateX(${(out - 1) * 100}%)` }}>
      {userId() !== 0 && (
        <div className="user-info">
          <IonIcon icon={person} />
          <p>Username</p>
        </div>
      )}
    </div>
  </Layer>
)
