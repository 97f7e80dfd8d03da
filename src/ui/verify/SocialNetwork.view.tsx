import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { logoFacebook, logoGoogle } from '@/ui/kit/icons'
import { SocialNetwork } from './SocialNetwork'

const Network = ({ icon, verb, name, onClick }: { icon: string; verb: string; name: string; onClick: () => unknown }) => (
  <Button kind="secondary" icon={icon} onClick={onClick}>
    <span>
      {verb} <b>{name}</b>
    </span>
  </Button>
)

export default view(SocialNetwork, block => (
  <>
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
      <Button kind="link" onClick={block.TriggerClickSkip}>
        Skip
      </Button>
    )}
  </>
))
