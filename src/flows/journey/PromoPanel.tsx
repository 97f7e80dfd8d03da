import type { ReactNode } from 'react'
import type { MilestoneRec } from '@/model/operations/journey'
import { showDateAndTime } from '@/runtime/clock'
import { Picture } from '@/ui/shell/content/Picture'
import styles from './PromoPanel.module.css'

/** A promotion's circle of stops and its texts, on its own background. The children stand below the circle. */
export const PromoPanel = ({ journey, children }: { journey: MilestoneRec; children: ReactNode }) => (
  <section className={styles.panel}>
    <Picture bytes={journey.PROMO_BACKGROUND} className={styles.background} />
    <header>
      <h2>{journey.TITLE}</h2>
      <p>{journey.SUB_HEADER_PROMO}</p>
    </header>
    <Picture
      bytes={journey.CIRCLE_IMAGE}
      className={styles.circle}
      alt={`${Math.min(journey.NO_OF_STAMP, journey.MAX_STAMPS)} of ${journey.MAX_STAMPS} stops reached`}
    />
    {children}
    <p className={styles.description}>{journey.DESCRIPTION}</p>
  </section>
)

export const RedeemedNote = ({ date }: { date?: string }) => (
  <div className={styles.redeemed}>
    <strong>REDEEMED</strong>
    {date && <p>{showDateAndTime(date)}</p>}
    <p>Thank you for joining our Skyline Dash</p>
    <p>We've got another rewarding treat coming your way soon.</p>
  </div>
)
