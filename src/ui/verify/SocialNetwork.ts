import { EventTrack } from '@/core/analytics'
import { boolean } from '@/model/fields'
import { Block } from '@/runtime/part'

/** Buttons to link or unlink a Facebook or Google account; the host does the work. "Skip" is shown only during a sign-in. */
export class SocialNetwork extends Block(
  'Common',
  'SocialNetwork',
  { IsFB: boolean(), IsGoogle: boolean(), IsUpdate: boolean() },
  { OnClickFB: [], OnClickGoogle: [], OnClickUnlinkFB: [], OnClickUnlinkGoogle: [], OnClickSkip: [] },
) {
  TriggerClickFB() {
    EventTrack('Account', 'OnClick Facebook Link Account Button')
    return this.OnClickFB()
  }

  TriggerClickUnlinkFB() {
    EventTrack('Account', 'OnClick Facebook Unlink Account Button')
    return this.OnClickUnlinkFB()
  }

  TriggerClickGoogle() {
    return this.OnClickGoogle()
  }

  TriggerClickUnlinkGoogle() {
    return this.OnClickUnlinkGoogle()
  }

  TriggerClickSkip() {
    return this.OnClickSkip()
  }
}
