import { type Fields, NULL_DATE_TIME, type RecordType, type Values } from '@/model/fields'
import { fromJson, toJson } from '@/model/json'
import { addDays } from '@/runtime/clock'
import { userId } from '@/runtime/member'
import type { Statement } from '@/store/engine'
import { type Sql, sql, transaction } from '@/store/sql'
import { openChanges } from '@/store/tables'
import { hasPassed, trueNow } from './time'

/** An outcome stays reachable this long after it was first shown, in seconds. The back key may close it before the staff have seen it. */
export const SHOWN_FOR = 5 * 60

/**
 * Changes whose outcome the member has not seen yet. A change is kept here before it is sent, and removed when its
 * outcome was on the screen. So the back key, a reload, a kill or a sign-out loses no confirmation, and does nothing
 * twice. The next member on the phone does not see them. They must not hold passwords, codes or answers.
 *
 * `subject` tells apart changes of the same kind: the id of the coupon or perk.
 */
export class OpenChange<F extends Fields> {
  constructor(
    private readonly kind: string,
    private readonly details: RecordType<F>,
  ) {}

  private key = (subject: number, owner: number) => `${owner} ${this.kind} ${subject}`

  /** Also holds when the change was kept, and when its outcome was first shown, or the null date. */
  async get(subject = 0, owner = userId()): Promise<(Values<F> & { readonly keptAt: string; readonly shownAt: string }) | undefined> {
    const row = await openChanges.Get(this.key(subject, owner))
    if (!row || (row.shownAt !== NULL_DATE_TIME && hasPassed(row.shownAt, SHOWN_FOR))) return undefined
    return { ...fromJson(this.details, JSON.parse(row.details)), keptAt: row.keptAt, shownAt: row.shownAt }
  }

  /** Also true if the outcome was shown long ago. */
  isKept = async (subject = 0, owner = userId()) => (await openChanges.count({ id: this.key(subject, owner) })) > 0

  /** The step that stores the change, for a transaction with the change's own rows. */
  keeping(details: Values<F>, subject = 0, owner = userId()): Statement {
    const row = { id: this.key(subject, owner), userId: owner, details: JSON.stringify(toJson(this.details, details)), keptAt: trueNow() }
    return openChanges.steps.CreateOrUpdateAll([row])
  }

  keep(details: Values<F>, subject = 0, owner = userId()): Promise<void> {
    return transaction(this.keeping(details, subject, owner))
  }

  /** The outcome is on the screen now. Returns when it was there first. */
  async markShown(subject = 0, owner = userId()): Promise<string> {
    const [id, now] = [this.key(subject, owner), trueNow()]
    const isNew = sql`${openChanges.id} = ${id} AND ${openChanges.shownAt} = ${NULL_DATE_TIME}`
    await transaction(sql`UPDATE ${openChanges} SET "shownAt" = ${now} WHERE ${isNew}`)
    return (await openChanges.Get(id))?.shownAt ?? now
  }

  /** The step that removes the change. */
  ending(subject = 0, owner = userId()): Statement {
    return openChanges.steps.Delete(this.key(subject, owner))
  }

  end(subject = 0, owner = userId()): Promise<void> {
    return transaction(this.ending(subject, owner))
  }
}

/** The step that removes what others than this member have left open more than two days ago. */
export const endOldChanges = (member: number): Sql =>
  sql`DELETE FROM ${openChanges} WHERE ${openChanges.userId} IS NOT ${member} AND ${openChanges.keptAt} < ${addDays(trueNow(), -2)}`
