import { Screen } from '../../runtime/part'

/** Where a guest finds what members have as their account. */
export class UnverifiedHome extends Screen('MainFlow', 'UnverifiedHome') {}
