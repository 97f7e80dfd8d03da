import type { Fields, RecordType, Values } from '@/model/fields'
import { fromJson, toJson } from '@/model/json'
import { userId } from '@/runtime/member'
import type { Statement } from '@/store/engine'
import { transaction } from '@/store/sql'
import { openChanges } from '@/store/tables'

/**
 * Changes whose outcome the member has not seen yet. A change is kept here before it is sent, and removed when its
 * outcome is on the screen. So the back key, a reload or a kill loses no confirmation, and does nothing twice.
 * The rows go at the sign-out. They must not hold passwords, codes or answers.
 */
export class OpenChange<F extends Fields> {
  constructor(
    private readonly kind: string,
    private readonly details: RecordType<F>,
  ) {}

  /** `subject` tells apart changes of the same kind: the id of the coupon or perk. */
  private key = (subject: number) => `${this.kind} ${subject}`

  async get(subject = 0): Promise<Values<F> | undefined> {
    const [row] = await openChanges.rows({ where: { id: this.key(subject), userId: userId() } })
    return row && fromJson(this.details, JSON.parse(row.details))
  }

  /** The step that stores the change, for a transaction with the change's own rows. */
  keeping(details: Values<F>, subject = 0): Statement {
    const row = { id: this.key(subject), userId: userId(), details: JSON.stringify(toJson(this.details, details)) }
    return openChanges.steps.CreateOrUpdateAll([row])
  }

  keep(details: Values<F>, subject = 0): Promise<void> {
    return transaction(this.keeping(details, subject))
  }

  end(subject = 0): Promise<void> {
    return openChanges.Delete(this.key(subject))
  }
}
