import { view } from '@/runtime/view'
import { chatbubblesOutline, helpCircleOutline, informationCircleOutline } from '@/ui/kit/icons'
import { LinkRow, Rows } from '@/ui/kit/Rows'
import { HelpLinks } from './HelpLinks'

export default view(HelpLinks, links => (
  <Rows>
    <LinkRow icon={chatbubblesOutline} text="Contact Us" onClick={() => links.open('ContactUs')} />
    <LinkRow icon={helpCircleOutline} text="FAQs" onClick={() => links.open('FAQs')} />
    <LinkRow icon={informationCircleOutline} text="About My TAVO" onClick={() => links.open('About')} />
  </Rows>
))
