import { Func_GetServerDateTime } from '../../core/time'
import { dayOf, now } from '../../runtime/clock'
import { userId } from '../../runtime/member'
import { inOneStep, sql } from '../../store/sql'
import { LocalLastLoggedInCards, LocalPerksSaved, LocalPerksUserRedemptions } from '../../store/tables'

/** Whose saved and redeemed perks the screens show: without anybody signed in, those of the member before. */
export const perksMember = async () => userId() || (await Func_HasLastLoggedInCache()).UserId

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

/** A perk can be redeemed again on the next day. */
export async function Func_RefreshRedeemedPerks(): Promise<void> {
  await inOneStep(sql`DELETE FROM ${LocalPerksUserRedemptions} WHERE ${LocalPerksUserRedemptions.DATE_REDEEMED} < ${await today()}`)
}

/** By the server's clock where it can be asked. */
export async function today(): Promise<string> {
  const { Success, ServerDateTime } = await Func_GetServerDateTime()
  return dayOf(Success ? ServerDateTime : now())
}

// ---- Saved

/** 0 where the member has not saved the perk. */
export const Func_GetSavedPerkId = async (PERKS_ID: number, USER_ID: number) =>
  (await LocalPerksSaved.first({ where: { PERKS_ID, USER_ID }, order: 'SAVED_ID' }))?.SAVED_ID ?? 0
