import { Screen } from '@/runtime/part'

/** The Account tab for guests. */
export class UnverifiedHome extends Screen('MainFlow', 'UnverifiedHome', {}, { guests: true }) {}
