import type { World } from '@server/world'
import { blockedText } from './blocking'
import { DONE } from './envelope'
import type { Account } from './records'

/** What both recoveries tell about the account that they have found: whether it is blocked, and how its owner can prove it. */
export function recoveryStatus(world: World, account: Account) {
  const blocked = blockedText(world, account.email)
  return {
    MessageCode: DONE.MessageCode,
    MessageText: blocked || DONE.MessageText,
    AccountDetails: { AccountStatus: String(!blocked), WithSQ: String(account.questions.size > 0), SecPreference: account.preference },
  }
}
