import { Block } from '@/runtime/part'

/** The links to the help pages, for guests and members. */
export class HelpLinks extends Block('Common', 'HelpLinks') {}
