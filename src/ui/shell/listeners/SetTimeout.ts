import { integer, text } from '@/model/fields'
import { Block } from '@/runtime/part'
import { onTouch, signOutAfter } from './idle'

/** Signs the member out when nobody touches one container of the screen for a while. */
export class SetTimeout extends Block('Common', 'SetTimeout', { MainContainerID: text(), SiteTimeout: integer(300_000) }) {
  private stop = () => {}

  override OnInitialize() {
    this.ResetTimeout()
    this.onLeave(
      onTouch(target => {
        if (document.getElementById(this.MainContainerID)?.contains(target)) this.ResetTimeout()
      }),
    )
  }

  ResetTimeout() {
    this.stop = signOutAfter(this.SiteTimeout)
  }

  override OnDestroy() {
    this.stop()
  }
}
