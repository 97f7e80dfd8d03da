import { logoFacebook, logoInstagram } from '@/ui/kit/icons'
import { LinkRow, Rows } from '@/ui/kit/Rows'

/** The links to the programme's pages on the social networks. */
export const SocialLinks = ({ onFacebook, onInstagram }: { onFacebook: () => unknown; onInstagram: () => unknown }) => (
  <Rows>
    <LinkRow icon={logoFacebook} text="Facebook" onClick={onFacebook} />
    <LinkRow icon={logoInstagram} text="Instagram" onClick={onInstagram} />
  </Rows>
)
