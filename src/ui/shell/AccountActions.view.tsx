import { IonIcon } from '@ionic/react'
import { logInOutline, logOutOutline, personRemoveOutline, qrCodeOutline } from 'ionicons/icons'
import { view } from '../../runtime/view'
import { AccountActions } from './AccountActions'
import './AccountActions.css'

const Entry = ({ icon, text, onClick }: { icon: string; text: string; onClick: () => unknown }) => (
  <button type="button" onClick={onClick}>
    <IonIcon icon={icon} />
    {text}
  </button>
)

export default view(AccountActions, ({ UserSkip, VirtualCard, DeactivateAccount, Logout }) => (
  <div className="account-actions">
    {UserSkip ? (
      <Entry icon={logInOutline} text="Login" onClick={Logout} />
    ) : (
      <>
        <Entry icon={qrCodeOutline} text="Virtual Card" onClick={VirtualCard} />
        <Entry icon={personRemoveOutline} text="Deactivate Account" onClick={DeactivateAccount} />
        <Entry icon={logOutOutline} text="Logout" onClick={Logout} />
      </>
    )}
  </div>
))
