import { EventTrack } from '../../core/analytics'
import { boolean } from '../../model/fields'
import { Block } from '../../runtime/part'

/**
 * Connects the member's Facebook or Google account, or removes the link; its host does the work. As a step
 * of the sign-in it can be skipped, while it only updates an account there is nothing to skip.
 */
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
