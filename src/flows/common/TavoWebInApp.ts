import { openInSystemBrowser, webOrigin } from '@/device/browser'
import { text } from '@/model/fields'
import { Screen } from '@/runtime/part'
import { serverOrigin, settings } from '@/runtime/settings'

/** Shows one web page, then goes back. */
export class TavoWebInApp extends Screen('Common', 'TavoWebInApp', { URL: text() }, { guests: true, linkInputs: ['URL'] }) {
  /** Inside the app, a foreign page could pass for ours and ask for the password. */
  get isTrusted() {
    return [serverOrigin(), ...settings.trustedOrigins].includes(webOrigin(this.URL))
  }

  async OnReady() {
    if (!this.isTrusted && (await openInSystemBrowser(this.URL))) this.back()
  }

  OnCloseInAppBrowser() {
    this.back()
  }
}
