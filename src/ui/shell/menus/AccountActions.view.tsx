import { view } from '@/runtime/view'
import { logInOutline, logOutOutline, personRemoveOutline, qrCodeOutline } from '@/ui/kit/icons'
import { LinkRow, Rows } from '@/ui/kit/Rows'
import { AccountActions } from './AccountActions'

export default view(AccountActions, ({ UserSkip, VirtualCard, DeactivateAccount, Logout }) => (
  <Rows>
    {UserSkip ? (
      <LinkRow icon={logInOutline} text="Login" onClick={Logout} />
    ) : (
      <>
        <LinkRow icon={qrCodeOutline} text="Virtual Card" onClick={VirtualCard} />
        <LinkRow icon={personRemoveOutline} text="Deactivate Account" onClick={DeactivateAccount} />
        <LinkRow icon={logOutOutline} text="Logout" onClick={Logout} />
      </>
    )}
  </Rows>
))
