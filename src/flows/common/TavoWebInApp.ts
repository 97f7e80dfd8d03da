import { text } from '@/model/fields'
import { Screen } from '@/runtime/part'

/** Shows one page of the web, then goes back. */
export class TavoWebInApp extends Screen('Common', 'TavoWebInApp', { URL: text() }, { guests: true, linkInputs: ['URL'] }) {
  OnCloseInAppBrowser() {
    this.back()
  }
}
