import { now } from '@/runtime/clock'
import { all, type Column, contains, type Sql, same, select, sql } from '@/store/sql'
import { LocalPerks, LocalPerksMerchantCodes, LocalPerksRedemptions, LocalPerksSaved, LocalPerksUserRedemptions } from '@/store/tables'

/** Describes a list of perks. Each optional field is a filter. */
export interface PerkList {
  /** The member whose redemptions and saved perks are shown. */
  readonly member: number
  readonly isPremium: boolean
  /** The category's id as a text. */
  readonly category?: string
  readonly isRecommended?: boolean
  /** Only perks of the merchants in this mall branch, by headline. */
  readonly branch?: string
  /** Only saved perks, newest first. They stay listed after their end, and for any tier. */
  readonly isSaved?: boolean
  readonly search?: string
}

const { PERKS_ID, PERKS_TYPE, DATE_START_SHOWING, DATE_END, IS_PRESTIGE, IS_DELETED, IS_POPULAR } = LocalPerks
const { PerkId, RedemptionCount, LastRedemptionDate } = LocalPerksRedemptions
const { MERCHANT_ID, BRANCH_CODE } = LocalPerksMerchantCodes

const MAX_MERCHANTS = 50

/** What a member may type for any text and for any character. */
const WILDCARDS = { '%': '*', _: '?' }

/** The ids of the merchants in a mall branch. The empty id is left out, because it would match all targeted perks. */
const merchantsIn = (branch: string) => sql`
  SELECT DISTINCT ${MERCHANT_ID} FROM ${LocalPerksMerchantCodes}
  WHERE ${BRANCH_CODE} = ${branch} AND ${MERCHANT_ID} <> '' LIMIT ${MAX_MERCHANTS}`

function shown({ isPremium, category, isRecommended, branch, isSaved, search }: PerkList): Sql {
  const at = now()
  const has = (column: Column) => contains(sql`${column}`, search ?? '', WILDCARDS)
  return all(
    // A flash deal stays in the list after it has ended.
    !isSaved && sql`${DATE_START_SHOWING} <= ${at} AND (${DATE_END} >= ${at} OR ${PERKS_TYPE} = 2)`,
    sql`${IS_DELETED} <> 1`,
    !isSaved && !isPremium && sql`${IS_PRESTIGE} = 0`,
    category !== undefined && sql`CAST(${LocalPerks.CATEGORY_ID} AS TEXT) = ${category}`,
    isRecommended && sql`${LocalPerks.IS_RECOMMENDED} = 1`,
    branch !== undefined && sql`${LocalPerks.MERCHANT_ID} IN (${merchantsIn(branch)})`,
    search ? sql`${has(LocalPerks.HEADLINE)} OR ${has(LocalPerks.SUB_HEADLINE)} OR ${has(LocalPerks.MERCHANT_NAME)}` : undefined,
  )
}

/**
 * The ids of the most redeemed perks, followed by those never redeemed. Each half uses an index, so a first page is fast
 * in a large catalogue.
 */
const mostRedeemed = (which: Sql, limit: number) => sql`
  SELECT * FROM (
    SELECT ${PERKS_ID} FROM ${LocalPerksRedemptions} CROSS JOIN ${LocalPerks} ON ${PERKS_ID} = ${PerkId} WHERE ${which}
    ORDER BY ${RedemptionCount} DESC, ${LastRedemptionDate} DESC, ${IS_POPULAR} DESC, ${PERKS_ID} DESC LIMIT ${limit || -1})
  UNION ALL SELECT * FROM (
    SELECT ${PERKS_ID} FROM ${LocalPerks} WHERE ${which} AND ${PERKS_ID} NOT IN (SELECT ${PerkId} FROM ${LocalPerksRedemptions})
    ORDER BY ${IS_POPULAR} DESC, ${PERKS_ID} DESC LIMIT ${limit || -1})
  LIMIT ${limit || -1}`

/** The query for the ids of a list, and the list's order. */
function idsAndOrder(list: PerkList, which: Sql, limit: number): [ids: Sql, order: Sql] {
  if (list.isSaved) {
    const { PERKS_ID, USER_ID, SAVED_ID } = LocalPerksSaved
    return [sql`SELECT ${PERKS_ID} FROM ${LocalPerksSaved} WHERE ${same(USER_ID, list.member)}`, sql`${SAVED_ID} DESC`]
  }
  if (list.branch !== undefined) {
    const order = sql`${LocalPerks.HEADLINE}, ${PERKS_ID}`
    return [sql`SELECT ${PERKS_ID} FROM ${LocalPerks} WHERE ${which} ORDER BY ${order} LIMIT ${limit || -1}`, order]
  }
  return [mostRedeemed(which, limit), sql`${RedemptionCount} DESC, ${LastRedemptionDate} DESC, ${IS_POPULAR} DESC, ${PERKS_ID} DESC`]
}

export type PerkRow = Awaited<ReturnType<typeof perkRows>>[number]

/** The perks of a list, each joined with the member's redemption of today and the member's saved row. */
export function perkRows(list: PerkList, limit = 0) {
  const which = shown(list)
  const mine = same(LocalPerksSaved.USER_ID, list.member)
  const [ids, order] = idsAndOrder(list, which, limit)
  return select(
    { LocalPerks, LocalPerksUserRedemptions, LocalPerksSaved },
    sql`FROM ${LocalPerks}
      LEFT JOIN ${LocalPerksRedemptions} ON ${PerkId} = ${PERKS_ID}
      LEFT JOIN ${LocalPerksUserRedemptions} ON ${LocalPerksUserRedemptions.PERKS_ID} = ${PERKS_ID}
        AND ${same(LocalPerksUserRedemptions.USER_ID, list.member)}
      LEFT JOIN ${LocalPerksSaved} ON ${LocalPerksSaved.PERKS_ID} = ${PERKS_ID} AND ${mine}
      WHERE ${PERKS_ID} IN (${ids}) AND ${which}
      GROUP BY ${PERKS_ID}
      ORDER BY ${order}`,
    limit,
  )
}
