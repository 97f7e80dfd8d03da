import { Screen } from '@/runtime/part'

/** The article as a screen with its own address. The form shows the same text over itself, to keep what was typed. */
export class UpdateProfileArticleVII extends Screen('AccountPage', 'UpdateProfileArticleVII') {}
