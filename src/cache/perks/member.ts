import { isPremiumCard } from '@/core/cards'
import { Func_GetServerDateTime, trueNow } from '@/core/time'
import { dayOf, now } from '@/runtime/clock'
import { userId } from '@/runtime/member'
import { settings } from '@/runtime/settings'
import { sql, transaction } from '@/store/sql'
import { LocalLastLoggedInCards, LocalPerksSaved, LocalPerksUserRedemptions } from '@/store/tables'

/** The member whose saved and redeemed perks are shown. After a sign-out, that is still the last member. */
export const perksMember = async () => userId() || (await Func_HasLastLoggedInCache()).UserId

/** Who is looking at the perks. A guest is somebody on a phone where no member's cards are left. */
export async function perksViewer() {
  const cards = await LocalLastLoggedInCards.rows()
  const member = userId() || (cards[0]?.UserId ?? 0)
  return { member, isPremium: cards.some(isPremiumCard), isGuest: member === 0 }
}

export async function Func_HasLastLoggedInCache() {
  const card = await LocalLastLoggedInCards.first({ order: 'NameOnCard' })
  return { Result: card !== undefined, UserId: card?.UserId ?? 0 }
}

// ---- Redeemed today

export async function Insert_LocalPerksUserRedeemption(PERKS_ID: number, DATE_REDEEMED: string): Promise<void> {
  await LocalPerksUserRedemptions.Create({ PERKS_ID, USER_ID: await perksMember(), DATE_REDEEMED })
}

export const Func_HasAlreadyRedeemed = async (PERKS_ID: number, USER_ID: number) =>
  (await LocalPerksUserRedemptions.count({ PERKS_ID, USER_ID })) > 0

/** Removes the marks of earlier days, because a perk can be redeemed once a day. */
export async function Func_RefreshRedeemedPerks(): Promise<void> {
  await Func_GetServerDateTime(settings.tillTimeout)
  await transaction(sql`DELETE FROM ${LocalPerksUserRedemptions} WHERE ${LocalPerksUserRedemptions.DATE_REDEEMED} < ${dayOf(trueNow())}`)
}

// ---- Saved

/** Saves a perk for the member, unless it is saved already. */
export async function savePerk(PERKS_ID: number, USER_ID: number): Promise<void> {
  if ((await Func_GetSavedPerkId(PERKS_ID, USER_ID)) === 0) await LocalPerksSaved.Create({ PERKS_ID, USER_ID, DATE_SAVED: now() })
}

/** 0 if the member has not saved the perk. */
export const Func_GetSavedPerkId = async (PERKS_ID: number, USER_ID: number) =>
  (await LocalPerksSaved.first({ where: { PERKS_ID, USER_ID }, order: 'SAVED_ID' }))?.SAVED_ID ?? 0
