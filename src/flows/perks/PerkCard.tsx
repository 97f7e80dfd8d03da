import { memo } from 'react'
import type { PerkRow } from '@/cache/perks/lists'
import type { DateTimeIntegerRecord } from '@/model/perks'
import { Const_FlashDealTypes } from '@/model/state'
import { showDay, showHour } from '@/runtime/clock'
import { Stamps } from '@/ui/catalogue/Stamped'
import { Tile } from '@/ui/catalogue/Tile'
import { Button } from '@/ui/kit/Button'
import { classes } from '@/ui/kit/classes'
import { NearView } from '@/ui/kit/NearView'
import { categoryOf } from './categories'
import FlashDealTimer from './FlashDealTimer.view'
import styles from './PerkCard.module.css'
import { isFlashDeal } from './PerkRows'
import { BlankTimer, hasQuantity } from './PerksCounter'
import PerksImage from './PerksImage.view'
import { STAMPS } from './texts'

/** What a list passes to all its cards. The functions must stay the same between drawings. */
export interface CardOptions {
  /** Sold-out stamps are shown only with a connection. */
  IsDeviceOnline: boolean
  onTap: (PerkId: number) => unknown
  /** Draws a full save mark, and runs for a tap on it. */
  onUnsave?: (PerkId: number) => unknown
  /** With these two, the card is a row with buttons. */
  onSave?: (PerkId: number) => unknown
  onRedeem?: (PerkId: number) => unknown
}

interface Props extends CardOptions, Partial<DateTimeIntegerRecord> {
  row: PerkRow
  /** The list's tag in the keys of its countdowns. */
  Screen: string
  /** The card's place in its list, for the countdown's debug line. */
  CurrentRowNumber?: number
  /** The card is in view from the start, so its picture is read at once. */
  eager?: boolean
}

const isRedeemed = (row: PerkRow) => row.LocalPerksUserRedemptions.USER_ID !== 0

const IMAGE_HEIGHT = 120
/** Beside the text the picture is narrower. A higher one would lose its sides, and the price on them. */
const ROW_IMAGE_HEIGHT = 84
const GREY = 'filter: grayscale(1); opacity: 0.8'

/** Whether the perk cannot be had, and the stamps that say why. Of a flash deal, that is known only once the server has answered. */
function stateOf({ row, ServerDateTime, RemainingQty = 0, IsDeviceOnline }: Props): { isGrey: boolean; stamps: string[] } {
  if (isRedeemed(row)) return { isGrey: true, stamps: [STAMPS.redeemed] }
  if (ServerDateTime === undefined) return { isGrey: false, stamps: [] }
  const { SUB_TYPE, DATE_END } = row.LocalPerks
  const isTimedOut = ServerDateTime >= DATE_END
  const isOutOfStock = RemainingQty <= 0 && SUB_TYPE !== Const_FlashDealTypes.TimeBound && IsDeviceOnline
  const stamps = isTimedOut ? [STAMPS.timedOut] : []
  // A deal of an unknown type turns grey, without words.
  if (isOutOfStock && hasQuantity(SUB_TYPE)) stamps.push(STAMPS.soldOut)
  return { isGrey: isTimedOut || isOutOfStock, stamps }
}

function Strip({ row: { LocalPerks: perk }, Screen, CurrentRowNumber = 0, ServerDateTime, RemainingQty = 0 }: Props) {
  const deal = { PerksID: String(perk.PERKS_ID), Type: String(perk.SUB_TYPE), DateEnd: perk.DATE_END, RemainingQty }
  if (!ServerDateTime) return <BlankTimer FlashDeal={deal} />
  return <FlashDealTimer FlashDeal={{ ...deal, ServerDateTime }} Screen={Screen} CurrentRowNumber={CurrentRowNumber} />
}

const RedeemedAt = ({ at }: { at: string }) => (
  <span className={styles.redeemed}>
    <span>Redeemed {showDay(at)}</span> <span>{showHour(at)}</span>
  </span>
)

function Merchant({ row: { LocalPerks: perk } }: Pick<Props, 'row'>) {
  const category = categoryOf(perk.CATEGORY_ID)
  if (!category) return null
  return (
    <span className={styles.merchant} style={{ color: `color-mix(in srgb, ${category.colour} 55%, var(--ink))` }}>
      {perk.MERCHANT_NAME}
    </span>
  )
}

/** A tap on the picture is a tap on the card. */
function StampedPicture(props: Props) {
  const { isGrey, stamps } = stateOf(props)
  const height = props.onRedeem ? ROW_IMAGE_HEIGHT : IMAGE_HEIGHT
  return (
    <span className={classes(styles.frame, props.onRedeem && styles.besideText)} style={{ height }}>
      <NearView eager={props.eager} className={styles.picture}>
        <PerksImage PerksID={String(props.row.LocalPerks.PERKS_IMAGE_ID)} ImageHeight={height} CustomStyle={isGrey ? GREY : ''} />
      </NearView>
      <Stamps words={stamps} />
    </span>
  )
}

function Card(props: Props) {
  const { row, onTap, onUnsave, onSave, onRedeem } = props
  const { PERKS_ID, HEADLINE, SUB_HEADLINE } = row.LocalPerks
  const isOver = stateOf(props).stamps.length > 0
  const buttons = onSave && onRedeem && !isRedeemed(row) && (
    <div className={styles.buttons}>
      <Button
        kind="secondary"
        disabled={row.LocalPerksSaved.SAVED_ID !== 0 || isOver}
        aria-label={`SAVE ${HEADLINE}`}
        onClick={() => onSave(PERKS_ID)}
      >
        SAVE
      </Button>
      <Button disabled={isOver} aria-label={`REDEEM ${HEADLINE}`} onClick={() => onRedeem(PERKS_ID)}>
        REDEEM
      </Button>
    </div>
  )
  return (
    <Tile
      row={Boolean(onRedeem)}
      className={classes(onRedeem ? styles.withButtons : styles.narrow, isRedeemed(row) && styles.isRedeemed)}
      media={<StampedPicture {...props} />}
      title={HEADLINE}
      note={isRedeemed(row) ? undefined : SUB_HEADLINE}
      saved
      onSave={onUnsave && (() => onUnsave(PERKS_ID))}
      onTap={() => onTap(PERKS_ID)}
      footer={buttons}
    >
      {isRedeemed(row) ? <RedeemedAt at={row.LocalPerksUserRedemptions.DATE_REDEEMED} /> : <Merchant row={row} />}
      {isFlashDeal(row) && <Strip {...props} />}
    </Tile>
  )
}

/** A perk in any of the lists. */
export const PerkCard = memo(Card)
