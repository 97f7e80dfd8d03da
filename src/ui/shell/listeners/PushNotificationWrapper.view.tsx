import { view } from '@/runtime/view'
import { PushNotificationWrapper } from './PushNotificationWrapper'

export default view(PushNotificationWrapper, () => null)
