import { Screen } from '@/runtime/part'

/** Three options that nothing reads yet. */
export class CardChanges extends Screen('AccountPage', 'CardChanges') {
  option1 = false
  option2 = false
  option3 = false
}
