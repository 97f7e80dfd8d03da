import { Block } from '../../runtime/part'

/** The frame of the app's main screens. */
export class Baseframe_Layout extends Block('Common', 'Baseframe_Layout') {}
