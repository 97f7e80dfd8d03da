/*
 * Draws a promotion's panel and the note for a redeemed reward. The panel takes its pictures and
 * words from the journey and caps the stamps in the alternative text, so 7 stamps of 6 read as "6
 * of 6 stops reached". The description goes away once the stamps reach the maximum.
 */
import type { ReactNode } from 'react'
import type { JourneyDetails } from '@/model/journey'
import { showDateAndTime } from '@/runtime/clock'
import { Picture } from '@/ui/shell/content/Picture'
import styles from './PromoPanel.module.css'

/** A promotion's circle of stops and its texts, on its own background. The children stand below the circle. */
export const PromoPanel = ({ journey, children }: { journey: JourneyDetails; children: ReactNode }) => (
  <section className={styles.panel}>
    <Picture bytes={journey.Promo_Background} className={styles.background} />
    <header>
      <h2>{journey.Title}</h2>
      <p>{journey.Sub_Header_Promo}</p>
    </header>
    <Picture
      bytes={journey.Circle_Image}
      className={styles.circle}
      alt={`${Math.min(journey.Stamps, journey.MaxStamps)} of ${journey.MaxStamps} stops reached`}
    />
    {children}
    {/* It says how to reach the next stop. */}
    {journey.Stamps < journey.MaxStamps && <p className={styles.description}>{journey.Description}</p>}
  </section>
)

/**
 * Date and code are optional on their own: the circle passes neither and gets just the heading and
 * the thanks. An empty string is left out like a missing value.
 */
export const RedeemedNote = ({ date, code }: { date?: string; code?: string }) => (
  <div className={styles.redeemed}>
    <strong>REDEEMED</strong>
    {date && <p>{showDateAndTime(date)}</p>}
    {code && (
      <p>
        Your voucher code is <output>{code}</output>
      </p>
    )}
    <p>Thank you for joining our Skyline Dash</p>
    <p>We've got another rewarding treat coming your way soon.</p>
  </div>
)
