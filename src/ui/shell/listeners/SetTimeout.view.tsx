import { view } from '@/runtime/view'
import { SetTimeout } from './SetTimeout'

export default view(SetTimeout, () => null)
