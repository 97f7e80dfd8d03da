/*
 * Hands the address to the in-app browser only when `isTrusted` holds; otherwise it passes an
 * empty one.
 */
import { view } from '@/runtime/view'
import InAppBrowser from '@/ui/shell/content/InAppBrowser.view'
import LayoutBlank from '@/ui/shell/layout/LayoutBlank.view'
import { TavoWebInApp } from './TavoWebInApp'

export default view(TavoWebInApp, screen => (
  <LayoutBlank>
    <InAppBrowser Url={screen.isTrusted ? screen.URL : ''} OnExit={screen.OnCloseInAppBrowser} />
  </LayoutBlank>
))
