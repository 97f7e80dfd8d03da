import { accounts } from '@server/sample/accounts'
import type { SignedIn } from '@/core/member'

/** What a sign-in stores about a sample member. */
export function sampleMember(email: string): SignedIn {
  const account = accounts.find(sample => sample.email === email)
  if (!account) throw new Error(`There is no sample account ${email}.`)
  return {
    Email: email,
    MobileNumber: account.holder.mobile,
    SecuPreference: String(account.preference),
    PrimaryCard: account.cards[0]?.number ?? '',
    Notification: '01;02;03;04',
    PromoPreference: account.interests,
  }
}
