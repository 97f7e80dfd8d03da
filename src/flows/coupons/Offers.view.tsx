/*
 * Draws the offer screen with the shared layout, adding nothing itself.
 */
import { view } from '@/runtime/view'
import { ListLayout } from './ListLayout'
import { Offers } from './Offers'

export default view(Offers, screen => <ListLayout screen={screen} />)
