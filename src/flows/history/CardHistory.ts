import { GeneralResponseRec } from '@/model/account'
import type { Fields, RecordType } from '@/model/fields'
import { PTTransactionRecordRec, PTTransferRecordRec } from '@/model/history'
import { fromJson, oneOrMany, parseJson } from '@/model/json'
import { DONE } from '@/model/memberService'
import { ActionTransactionHistory, PointsTransferHistory } from '@/model/operations/account'
import { errorMessage, handled, UserException } from '@/runtime/errors'
import { makeLive } from '@/runtime/live'
import type { Call } from '@/runtime/server'

/** Ends a load early: the member service has not answered with success. */
class UserException1 extends UserException {
  override name = 'UserException1'
}

const NO_HISTORY = 'No History'

export const typeOf = ({ TransactionType }: PTTransactionRecordRec) => TransactionType.toLowerCase()

/** `emptyText` stands in place of a list without rows. With another code than for success, it is the member service's own text. */
function readList<F extends Fields>(type: RecordType<F>, Response: string) {
  const answer = parseJson(Response) as { TransHistory?: { TransactionRecord?: unknown } } | null | undefined
  const { MessageCode, MessageText } = fromJson(GeneralResponseRec, answer)
  const isDone = MessageCode === DONE
  if (!isDone && MessageText === '') throw new UserException1('Please try again later.')
  return { rows: oneOrMany(type, answer?.TransHistory?.TransactionRecord), emptyText: isDone ? NO_HISTORY : MessageText }
}

/** One load of one card's history. A screen creates a new one for each load, so a late answer never reaches another card. */
export class CardHistory {
  /** The lists are `undefined` until their answer has come. */
  AllHistory: readonly PTTransactionRecordRec[] | undefined = undefined
  TransferHistory: readonly PTTransferRecordRec[] | undefined = undefined
  /** What a tab without rows says. */
  NoTransactionsText = NO_HISTORY
  NoTransfersText = NO_HISTORY
  /** Why the load has ended early. */
  Problem = ''

  constructor(readonly CardNumber: string) {
    makeLive(this)
  }

  get EarningHistory() {
    return this.AllHistory?.filter(row => typeOf(row) === 'awarding')
  }

  get RedemptionHistory() {
    return this.AllHistory?.filter(row => typeOf(row) === 'redemption')
  }

  /** A failure is traced under `traceName`, and kept in `Problem`. */
  load(call: Call, traceName: string): Promise<void> {
    return handled(
      traceName,
      () => this.fetchLists(call),
      error => {
        this.Problem = errorMessage(error)
      },
    )
  }

  private async fetchLists(call: Call): Promise<void> {
    const request = { cardnum: this.CardNumber, sort: 'D' }
    const answer = await call(ActionTransactionHistory, { ...request, maxtrancount: '99999' })
    const transactions = readList(PTTransactionRecordRec, answer.Response)
    // Rows of other types are not drawn, and must not use up the ten places of the first tab.
    const isKnown = (row: PTTransactionRecordRec) => ['awarding', 'redemption', 'transfer'].includes(typeOf(row))
    this.AllHistory = transactions.rows.filter(isKnown)
    this.NoTransactionsText = transactions.emptyText
    const { Response } = await call(PointsTransferHistory, { ...request, maxtrancount: '10' })
    const transfers = readList(PTTransferRecordRec, Response)
    this.TransferHistory = transfers.rows
    this.NoTransfersText = transfers.emptyText
  }
}
