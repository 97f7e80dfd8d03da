/*
 * Shows the payment page in the in-app browser. Leaving that browser and pressing Android's back
 * button run the same handler, so both ways out end alike.
 */
import { view } from '@/runtime/view'
import InAppBrowser from '@/ui/shell/content/InAppBrowser.view'
import LayoutBlank from '@/ui/shell/layout/LayoutBlank.view'
import AndroidBackButton_Press from '@/ui/shell/listeners/AndroidBackButton_Press.view'
import { IPAY88 } from './IPAY88'

export default view(IPAY88, screen => (
  <LayoutBlank>
    <h1 className="for-readers">Payment</h1>
    <InAppBrowser Url={screen.URL} CloseURL="_CLOSE" OnExit={screen.InAppBrowserOnExit} />
    <AndroidBackButton_Press onBackKeyDown_Event={screen.InAppBrowserOnExit} />
  </LayoutBlank>
))
