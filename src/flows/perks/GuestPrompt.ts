import { perksViewer } from '@/cache/perks/member'
import { makeLive } from '@/runtime/live'
import type { Part } from '@/runtime/part'

/** Guards saving and redeeming: a guest is asked to sign in instead. */
export class GuestPrompt {
  isDisplayPullup = false

  constructor(private readonly part: Part) {
    makeLive(this)
  }

  /** Runs a tap's action for the member, behind the waiting overlay. */
  asMember(action: (member: number) => unknown): Promise<void> {
    return this.part.busy(async () => {
      const { member, isGuest } = await perksViewer()
      if (isGuest) this.show()
      else await action(member)
    })
  }

  show(): void {
    this.isDisplayPullup = true
  }

  readonly close = () => {
    this.isDisplayPullup = false
  }
}
