import { Block } from '@/runtime/part'

/** The icons of the four registration steps. The first is always the current one. */
export class IconProgress extends Block('Common', 'IconProgress') {}

/** This block shows nothing and does nothing. */
export class LinkAccount extends Block('Common', 'LinkAccount') {}

export class UpdateYourProfile extends Block('Common', 'UpdateYourProfile') {
  /** This action has no steps. */
  SubmitOnClick() {}
}

/** An example of a double tap. */
export class Z_SampleDBClick extends Block('Common', 'Z_SampleDBClick') {
  OnDoubleclick() {
    this.feedback('success', 'Double Click')
  }
}
