/*
 * Lays out the reward inquiry as a form page: the shared inquiry fields, a send button and links
 * to social media. The entries live in screen.Inquiry, which the fields get whole.
 */
import { view } from '@/runtime/view'
import { InquiryFields } from '@/ui/forms/InquiryFields'
import { FormPage } from '@/ui/kit/FormPage'
import { Section } from '@/ui/kit/Page'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { SocialLinks } from '@/ui/shell/menus/SocialLinks'
import { ContactUsJourney } from './ContactUsJourney'

/**
 * The social links wait until GetContactUs has a value, because their handlers read the addresses
 * from it. The page's back button and the phone's back key share one handler.
 */
export default view(ContactUsJourney, screen => (
  <FormPage
    title="Ask about your reward"
    intro="Please add your Skyward Miles name and number to the message, and attach one photo of two valid IDs."
    action="Send inquiry"
    onSubmit={screen.OnClickSendInquiry}
    onBack={screen.OnAndroidBack}
    more={
      screen.GetContactUs.hasValue && (
        <Section title="Follow us">
          <SocialLinks onFacebook={screen.OnClickFB} onInstagram={screen.OnClickInstagram} />
        </Section>
      )
    }
  >
    <InquiryFields inquiry={screen.Inquiry} messageRows={11} onTerms={screen.OnClickTerms} />
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
  </FormPage>
))
