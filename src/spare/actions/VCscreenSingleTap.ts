import { VCscreen } from '@/flows/virtualCard/VCscreen'
import { VirtualTimeout } from '@/model/operations/account'
import { after } from '@/runtime/timers'

/** The virtual card's actions for a single tap and for a control that flips by itself. */
export class VCscreenSingleTap extends VCscreen {
  IsFlipped = false

  OnClick() {
    return this.CallSetTimeout()
  }

  async CallSetTimeout() {
    const { SetTimeout } = await this.call(VirtualTimeout, {})
    this.onLeave(after(SetTimeout, () => this.Initial()))
  }

  Initial() {
    return this.timevalidation()
  }

  async FlipContentOnFlip(IsFlip: boolean) {
    if (!this.Front) return this.timevalidation()
    this.IsFlipped = IsFlip
    this.Front = false
  }
}
