import { IonIcon } from '@ionic/react'
import { logoFacebook, logoGoogle } from 'ionicons/icons'
import type { ReactNode } from 'react'
import { view } from '../../runtime/view'
import HeaderBack from '../shell/HeaderBack.view'
import { SocialNetwork } from './SocialNetwork'
import './SocialNetwork.css'

const Network = ({ icon, verb, name, onClick }: { icon: string; verb: string; name: string; onClick: () => unknown }) => (
  <button type="button" className="secondary" onClick={onClick}>
    <IonIcon icon={icon} />
    <span>
      {verb} <b>{name}</b>
    </span>
  </button>
)

export default view(SocialNetwork, (block, { children }: { children?: ReactNode }) => (
  <>
    <HeaderBack />
    {children}
    <div className="social-network">
      {block.IsFB ? (
        <Network icon={logoFacebook} verb="Unlink" name="Facebook" onClick={block.TriggerClickUnlinkFB} />
      ) : (
        <Network icon={logoFacebook} verb="Connect with" name="Facebook" onClick={block.TriggerClickFB} />
      )}
      {block.IsGoogle ? (
        <Network icon={logoGoogle} verb="Unlink" name="Google" onClick={block.TriggerClickUnlinkGoogle} />
      ) : (
        <Network icon={logoGoogle} verb="Connect with" name="Google" onClick={block.TriggerClickGoogle} />
      )}
      {!block.IsUpdate && (
        <button type="button" className="link" onClick={block.TriggerClickSkip}>
          <b>Skip</b>
        </button>
      )}
    </div>
  </>
))
