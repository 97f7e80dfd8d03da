/*
 * Shows the partner's page at the screen's URL in a blank layout; the browser's exit and Android's
 * back button both run the same handler.
 */
import { view } from '@/runtime/view'
import InAppBrowser from '@/ui/shell/content/InAppBrowser.view'
import LayoutBlank from '@/ui/shell/layout/LayoutBlank.view'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { JourneyWebInApp } from './JourneyWebInApp'

export default view(JourneyWebInApp, screen => (
  <LayoutBlank>
    <InAppBrowser Url={screen.URL} OnExit={screen.OnExitInAppBrowser} />
    <AndroidBackButton_Press onBackKeyDown_Event={screen.OnExitInAppBrowser} />
  </LayoutBlank>
))
