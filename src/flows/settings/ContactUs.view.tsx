import { observer } from 'mobx-react-lite'
import { errorMessage } from '@/runtime/errors'
import { view } from '@/runtime/view'
import { LONGEST_NAME } from '@/ui/forms/Inquiry'
import { InquiryFields } from '@/ui/forms/InquiryFields'
import { limitInput } from '@/ui/forms/masks'
import { Button } from '@/ui/kit/Button'
import { Fetched } from '@/ui/kit/Fetched'
import { Form } from '@/ui/kit/Form'
import { Page } from '@/ui/kit/Page'
import { Rows } from '@/ui/kit/Rows'
import { FailedState } from '@/ui/kit/States'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { SocialLinks } from '@/ui/shell/menus/SocialLinks'
import { ContactUs, LONGEST_MESSAGE } from './ContactUs'
import styles from './ContactUs.module.css'

const senderName = limitInput(/[a-z\d ]/i, LONGEST_NAME)

const Sections = observer(({ screen }: { screen: ContactUs }) => (
  <>
    <h2>Call us</h2>
    <Fetched query={screen.GetContactUs}>
      <Rows>
        {screen.Hotlines.map(({ name, numbers }) => (
          <div key={name} className={styles.hotline}>
            <span className={numbers.length > 1 ? styles.ownLine : styles.name}>{name}</span>
            {numbers.map(number => (
              <a
                key={number}
                className={styles.number}
                href={screen.phoneLink(number)}
                aria-label={`Call ${name}, ${number}`}
                onClick={() => screen.OnTapHotline(name)}
              >
                {number}
              </a>
            ))}
          </div>
        ))}
      </Rows>
      <SocialLinks onFacebook={screen.OnClickFB} onInstagram={screen.OnClickInstagram} />
    </Fetched>
    <h2 className={styles.write}>Write to us</h2>
    <Fetched query={screen.GetContactMailOptions}>
      <Form className={styles.form} onSubmit={screen.OnClickSendInquiry}>
        <InquiryFields
          inquiry={screen.Inquiry}
          nameMask={senderName}
          onMessage={screen.OnMessageInput}
          messageLength={LONGEST_MESSAGE}
          messageNote="Up to 1,500 letters, numbers, spaces, hyphens and full stops"
        />
        <Button type="submit">Send inquiry</Button>
      </Form>
    </Fetched>
  </>
))

export default view(ContactUs, screen => (
  <Page title="Contact Us" onBack={screen.RedirectBack}>
    {screen.HasFailed ? (
      <FailedState text={errorMessage(screen.GetContactUs.error)} onRetry={screen.Retry} />
    ) : (
      <Sections screen={screen} />
    )}
    <AndroidBackButton_Press onBackKeyDown_Event={screen.RedirectBack} />
  </Page>
))
