import { Const_FlashDealTypes } from '@/model/state'
import { classes } from '@/ui/kit/classes'
import { Icon } from '@/ui/kit/Icon'
import { notifications } from '@/ui/kit/icons'
import styles from './PerksCounter.module.css'

const { TimeBoundAndEventTriggered, TimeBound, EventTriggered } = Const_FlashDealTypes

export const hasQuantity = (Type: string | number) => [TimeBoundAndEventTriggered, EventTriggered].includes(Number(Type))
const hasTime = (Type: string) => [TimeBoundAndEventTriggered, TimeBound].includes(Number(Type))

/** What is left of a flash deal: the quantity, the time or both, by its type. */
export const PerksCounter = ({ Type, quantity, time }: { Type: string; quantity: string; time: string }) => (
  <span className={styles.counter}>
    {hasQuantity(Type) && (
      <>
        <Icon icon={notifications} />
        <strong>{quantity} LEFT</strong>
      </>
    )}{' '}
    {hasTime(Type) && (
      <span role="timer" className={classes(hasQuantity(Type) && styles.second)}>
        Time Left: <strong>{time}</strong>
      </span>
    )}
  </span>
)

/** Shown in place of the strip until the server has sent quantity and time. */
export const BlankTimer = ({ FlashDeal }: { FlashDeal: { Type: string } }) => (
  <PerksCounter Type={FlashDeal.Type} quantity="--" time="-- : -- : --" />
)
