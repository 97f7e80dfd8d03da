import { view } from '@/runtime/view'
import { Button } from '@/ui/kit/Button'
import { Carousel } from '@/ui/kit/Carousel'
import { Picture } from '@/ui/shell/content/Picture'
import { Wordmark } from '@/ui/shell/content/Wordmark'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { OnboardScreen } from './OnboardScreen'
import styles from './OnboardScreen.module.css'

export default view(OnboardScreen, screen => (
  <Baseframe_Layout
    OnSyncComplete={screen.RefreshLocalStorage}
    bottom={
      <div className={styles.onboardButtons}>
        <Button kind="secondary" onClick={screen.OnClickRegistration}>
          Register
        </Button>
        <Button onClick={screen.OnClickLogin}>Login</Button>
        <AndroidBackButton_Press IsDefault={false} onBackKeyDown_Event={screen.OnAndroidBack} />
      </div>
    }
  >
    <div className={styles.onboard}>
      {screen.GetLocalImages.value.length > 0 ? (
        <Carousel label="About TAVO" items={screen.GetLocalImages.value} keyOf={image => image.Id} dots="below" className={styles.slides}>
          {image => (
            <>
              <Picture bytes={image.ImageBinary} className={styles.picture} />
              <h1>{image.Title}</h1>
              <p>{image.Label}</p>
            </>
          )}
        </Carousel>
      ) : (
        <div className={styles.onboardWelcome}>
          <Wordmark className={styles.logo} />
          <h1>Welcome to TAVO</h1>
          <p>Your Orla card, your points and your perks, always with you.</p>
        </div>
      )}
      <Button kind="link" onClick={screen.OnClickHome}>
        Skip and look around
      </Button>
    </div>
  </Baseframe_Layout>
))
