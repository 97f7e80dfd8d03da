/*
 * Reports the chosen branch or the closing of the prompt to its parent.
 */
import { boolean, list, text } from '@/model/fields'
import { CityMallRecordRecord } from '@/model/perks'
import { Block } from '@/runtime/part'

/** Lets the member choose a mall branch. */
export class NearMePrompt extends Block(
  'Perks',
  'NearMePrompt',
  { LocationList: list(CityMallRecordRecord), isShow: boolean() },
  { OnClickMallEvent: [text()], OnClickCloseEvent: [] },
) {
  /**
   * Leaves isShow alone, unlike closing: hiding the prompt after a choice is up to the parent.
   */
  OnClickMall(BranchCode: string) {
    return this.OnClickMallEvent(BranchCode)
  }

  OnClickClose() {
    this.isShow = false
    return this.OnClickCloseEvent()
  }
}
