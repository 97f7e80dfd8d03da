/*
 * Draws the card for a coupon or an offer: a header with logo, brand and controls, a content area,
 * and an optional footer. The owner passes the content as children, and `Details` is the usual one
 * for the side with the text. The card keeps no state: saving and closing go to the owner through
 * callbacks, and the new state comes back in `coupon`.
 */
import type { ReactNode } from 'react'
import type { ListedCouponRec } from '@/cache/coupons/lists'
import { showShortPeriod } from '@/runtime/clock'
import { SaveMark } from '@/ui/catalogue/Tile'
import { IconButton } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { Icon } from '@/ui/kit/Icon'
import { calendarOutline, closeOutline, locationOutline, receiptOutline } from '@/ui/kit/icons'
import { Markup } from '@/ui/shell/content/Markup'
import CouponPicture from './CouponPicture.view'
import styles from './DetailCard.module.css'

interface Props {
  coupon: ListedCouponRec
  /**
   * `Bookmarked` is the state that is wanted, not the present one: a card with `BOOKMARKED` false
   * calls this with true.
   */
  onBookmark: (CouponId: number, Bookmarked: boolean) => unknown
  onClose: () => unknown
  /** The content must be seen without scrolling, so a small screen leaves out the banner. */
  compact?: boolean
  /** Stays at the bottom of the card. */
  action?: ReactNode
  children: ReactNode
}

/** What coupon cards and offer cards share: banner, brand, title, and the controls to save and to close. */
export function DetailCard({ coupon, onBookmark, onClose, compact, action, children }: Props) {
  // `BOOKMARKED` is read at each drawing, so the mark changes when the owner passes an updated
  // coupon, not at the tap itself.
  const { COUPON_ID, TITLE, BRAND_NAME, BOOKMARKED } = coupon
  return (
    <article className={classes(styles.card, compact && styles.compact)} aria-label={TITLE}>
      <header className={styles.header}>
        <CouponPicture CouponId={COUPON_ID} Kind="logo" className={styles.logo} />
        <b>{BRAND_NAME}</b>
        <SaveMark title={TITLE} saved={BOOKMARKED} onClick={() => onBookmark(COUPON_ID, !BOOKMARKED)} />
        <IconButton icon={closeOutline} label="Close" className={styles.close} data-closes onClick={onClose} />
      </header>
      {/* The key resets the scroll position when the card turns. */}
      <div key={String(compact)} className={styles.content}>
        <CouponPicture CouponId={COUPON_ID} Kind="banner" className={styles.banner} />
        <h2>{TITLE}</h2>
        {children}
      </div>
      {action && <footer className={styles.footer}>{action}</footer>}
    </article>
  )
}

/**
 * An empty text leaves out the whole list item, so no icon stands alone.
 */
const Fact = ({ icon, text }: { icon: string; text: string }) =>
  text !== '' && (
    <li>
      <Icon icon={icon} />
      {text}
    </li>
  )

/**
 * The heading goes together with its text, so a coupon without instructions shows no empty "How to
 * redeem".
 */
const Section = ({ title, markup, className }: { title: string; markup: string; className?: string }) =>
  markup !== '' && (
    <section className={className}>
      <h3>{title}</h3>
      <Markup text={markup} />
    </section>
  )

/**
 * `isOffer` changes just the style of the terms. Empty facts and sections drop out by themselves,
 * whereas the description and the permit are drawn even when they are empty.
 */
export const Details = ({ coupon, isOffer = false }: Pick<Props, 'coupon'> & { isOffer?: boolean }) => (
  <div className={styles.details}>
    <p>{coupon.DESCRIPTION}</p>
    <ul className={styles.facts}>
      <Fact icon={calendarOutline} text={showShortPeriod(coupon.DATE_START, coupon.DATE_END)} />
      <Fact icon={receiptOutline} text={coupon.MECHANICS} />
      <Fact icon={locationOutline} text={coupon.DISPLAY_BRANCH} />
    </ul>
    <Section title="How to redeem" markup={coupon.INSTRUCTIONS} />
    <Section title="Terms and conditions" markup={coupon.TERMS_CONDITION} className={classes(styles.terms, isOffer && styles.offerTerms)} />
    <small>{coupon.DTI_PERMIT}</small>
  </div>
)
