/*
 * Draws the member's start page: a picture carousel on top, then rows of coupons, a journey banner
 * and the tab bar. The screen object holds the state, and the small components here get plain
 * values and callbacks from it, so none of them keeps state of its own. Banner pictures come from
 * GetLocalImages and stand outside Fetched, apart from the coupon rows, which come from one query,
 * Lists. Taps go back to the screen's methods. The sign-in prompt links two siblings through the
 * screen: the flash deal asks for it, and PullupPrompt shows it while its Display flag is set.
 */
import type { ReactNode } from 'react'
import { showShortPeriod } from '@/runtime/clock'
import { view } from '@/runtime/view'
import { Carousel } from '@/ui/kit/Carousel'
import { classes } from '@/ui/kit/classes'
import { Fetched } from '@/ui/kit/Fetched'
import { Icon } from '@/ui/kit/Icon'
import { chevronForward, gift, star, ticketOutline } from '@/ui/kit/icons'
import { EmptyState } from '@/ui/kit/States'
import { Picture } from '@/ui/shell/content/Picture'
import { Wordmark } from '@/ui/shell/content/Wordmark'
import Baseframe_Layout from '@/ui/shell/layout/Baseframe_Layout.view'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import BottomMenu4Column from '@/ui/shell/menus/BottomMenu4Column.view'
import PullupPrompt from '@/ui/shell/popups/PullupPrompt.view'
import Tutorial from '@/ui/shell/popups/Tutorial.view'
import BannerImageBlock from './BannerImageBlock.view'
import CouponImageBlock from './CouponImageBlock.view'
import FlashDealBlock from './FlashDealBlock.view'
import { Home, type ShortListItem } from './Home'
import styles from './Home.module.css'

/**
 * Kept outside the view, so that each render passes the same array.
 */
const TUTORIAL = [
  { title: 'Welcome to TAVO', text: 'Picks for you, the latest offers and coupons: all on this page, also without a connection.' },
  { title: 'There is more', text: 'Perks and coupons have tabs of their own below.' },
  { title: 'Your account', text: 'The last tab has your card and your points. Guests can sign in there.' },
]

/**
 * With no images the wordmark fills the place of the slides. A slide's button is named by Title,
 * then Label, then its position: the second of three untitled pictures reads "See the perks,
 * picture 2 of 3". The index starts at 0, hence the + 1.
 */
const Banners = ({ images, onTap }: { images: Home['GetLocalImages']['value']; onTap: () => unknown }) => (
  <div className={styles.homeCarousel}>
    {images.length === 0 && <Wordmark className={styles.placeholder} />}
    <Carousel label="Highlights" items={images} keyOf={image => image.Id} dots="over" className={styles.slides}>
      {({ ImageBinary, Title, Label }, at) => (
        <button type="button" aria-label={Title || Label || `See the perks, picture ${at + 1} of ${images.length}`} onClick={() => onTap()}>
          <Picture bytes={ImageBinary} className={styles.slide} />
        </button>
      )}
    </Carousel>
  </div>
)

/** A row of coupons that scrolls sideways. */
function Shelf({
  title,
  coupons = [],
  onTap,
  className,
  children = ({ TITLE }) => <span className={styles.couponTitle}>{TITLE}</span>,
}: {
  title: string
  /**
   * Undefined as long as Lists has no value; the default then treats it as an empty row.
   */
  coupons?: readonly ShortListItem[]
  /**
   * Gets the whole row, so that the caller decides whether to pass on the coupon or just its id.
   */
  onTap: (coupon: ShortListItem) => unknown
  className?: string
  /**
   * Drawn after the coupon's image and inside its button, so it must not contain a button or link
   * itself.
   */
  children?: (coupon: ShortListItem) => ReactNode
}) {
  // Leaves out the heading too, so that no title stands above an empty row.
  if (coupons.length === 0) return null
  return (
    <section className={classes(styles.shelf, className)}>
      <h2>{title}</h2>
      <ul>
        {coupons.map(coupon => (
          <li key={coupon.COUPON_ID}>
            <button type="button" onClick={() => onTap(coupon)}>
              <span className={styles.couponImage}>
                <CouponImageBlock CouponId={coupon.COUPON_ID} />
              </span>
              {children(coupon)}
            </button>
          </li>
        ))}
      </ul>
    </section>
  )
}

/**
 * Shelf calls this as a plain function for each coupon and does not mount it as a component. A
 * hook in here would therefore run as a hook of Shelf, as many times as there are coupons.
 */
const Pick = ({ COUPON_ID, TITLE, DATE_START, DATE_END }: ShortListItem) => (
  <span className={styles.pick}>
    <span className={styles.bannerImage}>
      <BannerImageBlock CouponId={COUPON_ID} />
    </span>
    <span>
      <b className={styles.couponTitle}>{TITLE}</b>
      <small>{showShortPeriod(DATE_START, DATE_END)}</small>
    </span>
  </span>
)

/** Shown until the catalogue arrives, and when the member's categories have nothing. */
const NothingYet = () => (
  <EmptyState
    icon={ticketOutline}
    title="Your coupons and offers appear here"
    text="New ones arrive whenever there is a connection, and stay with you without one."
  />
)

/**
 * The five stars and the gift are decoration and hidden from screen readers, which read the two
 * lines of text instead. The click event is not handed on to onTap.
 */
const JourneyBanner = ({ onTap }: { onTap: () => unknown }) => (
  <button type="button" className={styles.journeyBanner} onClick={() => onTap()}>
    <b>TAVO Journey</b>
    <small>Collect stamps, pick up your reward.</small>
    <span className={styles.stamps} aria-hidden="true">
      <Icon icon={star} />
      <Icon icon={star} />
      <Icon icon={star} />
      <Icon icon={star} />
      <Icon icon={star} />
      <Icon icon={gift} />
    </span>
    <Icon icon={chevronForward} />
  </button>
)

/**
 * Lists.value is read with ?. throughout, because these children are built before Fetched can
 * decide what to show. An empty row removes itself, while the journey banner does not depend on
 * the lists having coupons. Offers and featured coupons pass on just the id; a pick is passed on
 * whole.
 */
export default view(Home, screen => (
  <Baseframe_Layout
    title={
      <h1>
        <Wordmark premium={screen.IsPremium} />
      </h1>
    }
    premium={screen.IsPremium}
    OnSyncComplete={screen.OnSyncComplete}
    bottom={<BottomMenu4Column ActivePage="home" />}
  >
    <div className={classes(styles.home, screen.IsPremium && styles.premium)}>
      <Banners images={screen.GetLocalImages.value} onTap={screen.OnClick} />
      <Fetched query={screen.Lists}>
        <Shelf
          title="Picks For You"
          className={styles.picks}
          coupons={screen.Lists.value?.LocalPicksForYou}
          onTap={screen.OnClickPicksForYou}
        >
          {Pick}
        </Shelf>
        {screen.Lists.value?.isEmpty && <NothingYet />}
        <JourneyBanner onTap={screen.OnClickTAVOJourney} />
        <Shelf
          title="Latest Offers"
          coupons={screen.Lists.value?.LocalLatestOffers}
          onTap={offer => screen.RedirectToOffers(offer.COUPON_ID)}
        />
        <Shelf
          title="Featured Coupons"
          coupons={screen.Lists.value?.LocalFeaturedCoupons}
          onTap={coupon => screen.RedirectToCoupons(coupon.COUPON_ID)}
        />
      </Fetched>
    </div>
    <Tutorial Description="HOME" steps={TUTORIAL}>
      <FlashDealBlock OnRedeemNotLoggedIn={screen.ShowPullupPrompt} />
    </Tutorial>
    <PullupPrompt isShow={screen.PullupPrompt.Display} OnClosePullupEvent={screen.ClosePullupPrompt} />
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnAndroidBack} />
  </Baseframe_Layout>
))
