/*
 * Binds the shared list screen to the offer catalogue, adding no behaviour.
 */
import { OFFERS } from './catalogues'
import { ListScreen } from './ListScreen'

export class Offers extends ListScreen(OFFERS) {}
