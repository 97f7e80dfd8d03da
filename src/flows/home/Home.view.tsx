import { IonIcon } from '@ionic/react'
import { chevronForward, gift, star, ticketOutline } from 'ionicons/icons'
import type { ReactNode } from 'react'
import { A11y, Pagination } from 'swiper/modules'
import { Swiper, SwiperSlide } from 'swiper/react'
import 'swiper/css'
import 'swiper/css/pagination'
import { view } from '../../runtime/view'
import AndroidBackButton_Press from '../../ui/shell/AndroidBackButton_Press.view'
import Baseframe_Layout from '../../ui/shell/Baseframe_Layout.view'
import BottomMenu4Column from '../../ui/shell/BottomMenu4Column.view'
import { Picture } from '../../ui/shell/Picture'
import PullupPrompt from '../../ui/shell/PullupPrompt.view'
import { Tutorial } from '../../ui/shell/Tutorial'
import BannerImageBlock from './BannerImageBlock.view'
import CouponImageBlock from './CouponImageBlock.view'
import FlashDealBlock from './FlashDealBlock.view'
import { Home, type Short } from './Home'
import './Home.css'

const TUTORIAL = [
  { title: 'Welcome to TAVO', text: 'Picks for you, the latest offers and coupons: all on this page, also without a connection.' },
  { title: 'There is more', text: 'Perks and coupons have tabs of their own below.' },
  { title: 'Your account', text: 'The last tab has your card and your points. Guests can sign in there.' },
]

const Wordmark = () => (
  <svg className="wordmark" viewBox="28 26 414 110" role="img" aria-label="TAVO">
    <path d="M40 42H122M81 42V122M144 122L186 42L228 122M240 42L282 122L324 42" />
    <circle cx="389" cy="82" r="41" />
    <rect x="161" y="96" width="50" height="32" rx="7" transform="rotate(-10 186 112)" />
  </svg>
)

const Carousel = ({ images, onTap }: { images: Home['GetLocalImages']['value']; onTap: () => unknown }) => (
  <div className="home-carousel">
    {images.length === 0 && <Wordmark />}
    <Swiper modules={[A11y, Pagination]} pagination={{ clickable: true }}>
      {images.map(({ Id, ImageBinary, Title, Label }) => (
        <SwiperSlide key={Id}>
          <button type="button" aria-label={Title || Label || 'See the perks'} onClick={() => onTap()}>
            <Picture bytes={ImageBinary} />
          </button>
        </SwiperSlide>
      ))}
    </Swiper>
  </div>
)

/** One of the short lists, to leaf through. */
function Shelf({
  title,
  coupons,
  onTap,
  look = '',
  children = ({ TITLE }) => <span className="coupon-title">{TITLE}</span>,
}: {
  title: string
  coupons: readonly Short[]
  onTap: (coupon: Short) => unknown
  look?: string
  children?: (coupon: Short) => ReactNode
}) {
  if (coupons.length === 0) return null
  return (
    <section className={`shelf ${look}`}>
      <h2>{title}</h2>
      <ul>
        {coupons.map(coupon => (
          <li key={coupon.COUPON_ID}>
            <button type="button" onClick={() => onTap(coupon)}>
              <CouponImageBlock CouponId={coupon.COUPON_ID} />
              {children(coupon)}
            </button>
          </li>
        ))}
      </ul>
    </section>
  )
}

const Day = ({ date }: { date: string }) => (
  <time dateTime={date}>{new Date(`${date}T00:00`).toLocaleDateString('en-US', { month: 'short', day: 'numeric', year: 'numeric' })}</time>
)

const Pick = ({ COUPON_ID, TITLE, DATE_START, DATE_END }: Short) => (
  <span className="pick">
    <BannerImageBlock CouponId={COUPON_ID} />
    <span>
      <b className="coupon-title">{TITLE}</b>
      <small>
        <Day date={DATE_START} /> to <Day date={DATE_END} />
      </small>
    </span>
  </span>
)

/** On a phone that is still waiting for its catalogue, and for members in whose categories there is nothing right now. */
const NothingYet = () => (
  <section className="nothing-yet">
    <IonIcon aria-hidden icon={ticketOutline} />
    <h2>Your coupons and offers appear here</h2>
    <p>New ones arrive whenever there is a connection, and stay with you without one.</p>
  </section>
)

const JourneyBanner = ({ onTap }: { onTap: () => unknown }) => (
  <button type="button" className="journey-banner" onClick={() => onTap()}>
    <b>TAVO Journey</b>
    <small>Collect stamps, pick up your reward.</small>
    <span className="stamps" aria-hidden="true">
      <IonIcon icon={star} />
      <IonIcon icon={star} />
      <IonIcon icon={star} />
      <IonIcon icon={star} />
      <IonIcon icon={star} />
      <IonIcon icon={gift} />
    </span>
    <IonIcon aria-hidden icon={chevronForward} />
  </button>
)

export default view(Home, screen => (
  <Baseframe_Layout
    title={
      <h1>
        <Wordmark />
      </h1>
    }
    OnSyncComplete={screen.OnSyncComplete}
    bottom={<BottomMenu4Column ActivePage="home" />}
  >
    <div className={screen.IsPremium ? 'home premium' : 'home'}>
      <Carousel images={screen.GetLocalImages.value} onTap={screen.OnClick} />
      {!screen.ShowLoading && (
        <>
          <Shelf title="Picks For You" look="picks" coupons={screen.LocalPicksForYou} onTap={screen.OnClickPicksForYou}>
            {Pick}
          </Shelf>
          {screen.isEmpty && <NothingYet />}
          <JourneyBanner onTap={screen.OnClickTAVOJourney} />
          <Shelf title="Latest Offers" coupons={screen.LocalLatestOffers} onTap={offer => screen.RedirectToOffers(offer.COUPON_ID)} />
          <Shelf
            title="Featured Coupons"
            coupons={screen.LocalFeaturedCoupons}
            onTap={coupon => screen.RedirectToCoupons(coupon.COUPON_ID)}
          />
        </>
      )}
    </div>
    {screen.DisplayTutorial && <Tutorial steps={TUTORIAL} step={screen.StepCounter} onStep={screen.ShowStep} onEnd={screen.EndTutorial} />}
    {screen.GetLocalAppTutorials.fetched && !screen.DisplayTutorial && <FlashDealBlock OnRedeemNotLoggedIn={screen.ShowPullupPrompt} />}
    <PullupPrompt isShow={screen.PullupPrompt.Display} OnClosePullupEvent={screen.ClosePullupPrompt} />
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
  </Baseframe_Layout>
))
