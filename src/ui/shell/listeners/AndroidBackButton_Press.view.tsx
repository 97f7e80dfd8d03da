import { view } from '@/runtime/view'
import { AndroidBackButton_Press } from './AndroidBackButton_Press'

export default view(AndroidBackButton_Press, () => null)
