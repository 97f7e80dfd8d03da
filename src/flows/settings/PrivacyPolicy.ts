/*
 * Declares a screen that has no inputs or logic and is open to guests.
 */
import { Screen } from '@/runtime/part'

export class PrivacyPolicy extends Screen('Settings', 'PrivacyPolicy', {}, { guests: true }) {}
