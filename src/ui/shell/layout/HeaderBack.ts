import { text } from '@/model/fields'
import { Block } from '@/runtime/part'

/** A header with a back button. Its children are the title. */
export class HeaderBack extends Block('Common', 'HeaderBack', { optionLink: text() }) {
  OnClickBack() {
    if (this.optionLink === 'log') this.open('OnboardScreen')
    else this.back()
  }
}
