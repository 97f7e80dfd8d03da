import { view } from '@/runtime/view'
import { Fetched } from '@/ui/kit/Fetched'
import {
  downloadOutline,
  helpCircleOutline,
  keyOutline,
  notificationsOutline,
  personOutline,
  pricetagsOutline,
  shareSocialOutline,
  shieldCheckmarkOutline,
} from '@/ui/kit/icons'
import { LinkRow, Rows } from '@/ui/kit/Rows'
import { UpdateMenu } from './UpdateMenu'

export default view(UpdateMenu, menu => (
  <Fetched query={menu.GetUserLogs}>
    <Rows title="About you">
      <LinkRow icon={personOutline} text="Personal Details" onClick={() => menu.open('UpdateProfile')} />
      <LinkRow icon={downloadOutline} text="Download Personal Details" onClick={() => menu.open('DownloadPersonalDetails')} />
    </Rows>
    <Rows title="Login and security">
      <LinkRow icon={keyOutline} text="Login Details" onClick={() => menu.open('LoginDetails')} />
      <LinkRow icon={helpCircleOutline} text="Security Questions" onClick={menu.openSecurityQuestions} />
      <LinkRow icon={shieldCheckmarkOutline} text="Security Preferences" onClick={() => menu.open('SecurityPreferences')} />
      <LinkRow icon={shareSocialOutline} text="Social Networks" onClick={menu.openSocialNetworks} />
    </Rows>
    <Rows title="News and promos">
      <LinkRow icon={pricetagsOutline} text="Promo Preferences" onClick={menu.Offer_PromoPreferenceOnClick} />
      <LinkRow icon={notificationsOutline} text="Notifications" onClick={() => menu.open('Notifications')} />
    </Rows>
  </Fetched>
))
