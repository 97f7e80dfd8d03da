import { view } from '@/runtime/view'
import { SwipeEvents } from './SwipeEvents'

export default view(SwipeEvents, () => null)
