import { A11y, Pagination } from 'swiper/modules'
import { Swiper, SwiperSlide } from 'swiper/react'
import 'swiper/css'
import 'swiper/css/pagination'
import { view } from '../../runtime/view'
import AndroidBackButton_Press from '../../ui/shell/AndroidBackButton_Press.view'
import Baseframe_Layout from '../../ui/shell/Baseframe_Layout.view'
import { Picture } from '../../ui/shell/Picture'
import { OnboardScreen } from './OnboardScreen'
import './OnboardScreen.css'

export default view(OnboardScreen, screen => (
  <Baseframe_Layout
    OnSyncComplete={screen.RefreshLocalStorage}
    bottom={
      <div className="onboard-buttons">
        <button type="button" className="secondary" onClick={screen.OnClickRegistration}>
          Register
        </button>
        <button type="button" className="primary" onClick={screen.OnClickLogin}>
          Login
        </button>
        <AndroidBackButton_Press IsDefault={false} onBackKeyDown_Event={screen.OnAndroidBack} />
      </div>
    }
  >
    <div className="onboard">
      {screen.GetLocalImages.value.length > 0 ? (
        <Swiper modules={[A11y, Pagination]} pagination={{ clickable: true }}>
          {screen.GetLocalImages.value.map(image => (
            <SwiperSlide key={image.Id}>
              <Picture bytes={image.ImageBinary} />
              <h1>{image.Title}</h1>
              <p>{image.Label}</p>
            </SwiperSlide>
          ))}
        </Swiper>
      ) : (
        <div className="onboard-welcome">
          <h1>Welcome to TAVO</h1>
          <p>Your Orla card, your points and your perks, always with you.</p>
        </div>
      )}
      <button type="button" className="link" onClick={screen.OnClickHome}>
        Skip and look around
      </button>
    </div>
  </Baseframe_Layout>
))
