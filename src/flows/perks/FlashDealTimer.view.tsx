/*
 * Draws the strip of a flash deal, with a quantity below zero shown as 0.
 */
import { view } from '@/runtime/view'
import { FlashDealTimer } from './FlashDealTimer'
import { PerksCounter } from './PerksCounter'

export default view(FlashDealTimer, ({ FlashDeal, CountdownValue: { Hour, Minutes, Seconds } }) => (
  <PerksCounter Type={FlashDeal.Type} quantity={String(Math.max(0, FlashDeal.RemainingQty))} time={`${Hour}:${Minutes}:${Seconds}`} />
))
