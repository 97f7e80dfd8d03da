import { registerPlugin } from '@capacitor/core'
import type { FirebaseAnalyticsPlugin } from '@capacitor-firebase/analytics'
import type { Services } from '@/device/services'

// Importing the plug-in's own object would need the whole web SDK.
const Analytics = registerPlugin<FirebaseAnalyticsPlugin>('FirebaseAnalytics')

export const analyticsServices = {
  // The property comes from the project's configuration file, not from the id. An empty id switches reporting off.
  startTracker: id => Analytics.setEnabled({ enabled: id !== '' }),
  report: ({ screen, ...event }) =>
    screen === undefined
      ? Analytics.logEvent({ name: 'app_event', params: { ...event, value: 0 } })
      : Analytics.setCurrentScreen({ screenName: screen }),
} satisfies Partial<Services>
