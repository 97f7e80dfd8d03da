import { text } from '../../model/fields'
import { Block } from '../../runtime/part'

/** The header of screens without a tab bar: a way back, and the title that its host puts in. */
export class HeaderBack extends Block('Common', 'HeaderBack', { optionLink: text() }) {
  OnClickBack() {
    if (this.optionLink === 'log') this.open('OnboardScreen')
    else this.back()
  }
}
