import { IonIcon } from '@ionic/react'
import { chevronBackOutline, menuOutline } from 'ionicons/icons'
import { view } from '../../runtime/view'
import { Menu } from './Menu'
import { MenuIcon } from './MenuIcon'

export default view(MenuIcon, icon => {
  if (icon.MenuAction === 'Hidden') return null
  if (icon.IsBack) {
    return (
      <button type="button" className="icon" aria-label="Back" onClick={icon.back}>
        <IonIcon icon={chevronBackOutline} />
      </button>
    )
  }
  return (
    <>
      <button type="button" className="icon" aria-label="Menu" onClick={icon.ShowMenu}>
        <IonIcon icon={menuOutline} />
      </button>
      {icon.Out > 0 && <Menu out={icon.Out} onClose={icon.HideMenu} />}
    </>
  )
})
