import { groupedCardNumber } from '@/core/cardFormat'
import { readFigure, showFigure } from '@/core/figures'
import type { PTTransactionRecordRec, PTTransferRecordRec } from '@/model/history'
import { showDate, showHour } from '@/runtime/clock'
import { type CardHistory, typeOf } from './CardHistory'

/** The texts of one row of the history. */
export interface Line {
  readonly kind: 'earning' | 'redemption' | 'transfer'
  readonly date: string
  readonly amount?: string
  readonly what: string
  readonly points: string
  /** The points have left the card. */
  readonly isMinus: boolean
}

/** How a screen writes the date, the place and the receiver of a row. */
export interface Wording {
  date(sent: string): string
  place(row: PTTransactionRecordRec): string
  receiver(row: PTTransferRecordRec | PTTransactionRecordRec): string
}

/** `03-05-2019 02:07 PM`. A text in another form is shown as it came. */
function showDateTime(sent: string): string {
  if (!/^\d{4}-\d\d-\d\d[ T]\d\d:\d\d/.test(sent)) return sent
  return showDate(sent) && `${showDate(sent)} ${showHour(sent).padStart('02:07 PM'.length, '0')}`
}

export const wording: Wording = {
  date: showDateTime,
  // The member service sends "?" in place of "ñ".
  place: ({ BranchName }) => BranchName.replaceAll(':', '').replaceAll('?', 'ñ'),
  receiver: ({ DestFirstName, DestCardnumber }) => `${DestFirstName.replaceAll('!', '')}\n${groupedCardNumber(DestCardnumber)}`,
}

export const olderWording: Wording = {
  date: sent => sent,
  place: ({ EstablishmentName }) => EstablishmentName,
  receiver: ({ DestCardnumber }) => `\n${groupedCardNumber(DestCardnumber)}`,
}

const showPoints = (points: number) => `${showFigure(points)} ${points > 1 ? 'PTS' : 'PT'}`
const unsigned = (sent: string) => showPoints(readFigure(sent.replaceAll('-', '')))

function transferLine(row: PTTransferRecordRec | PTTransactionRecordRec, date: string, points: string, card: string, words: Wording): Line {
  const isMinus = row.DestCardnumber !== card
  const what = isMinus ? `Transferred to ${words.receiver(row)}` : `Received from\n${groupedCardNumber(row.SrcCardnumber)}`
  return { kind: 'transfer', date: words.date(date), what, points: isMinus ? `(${unsigned(points)})` : unsigned(points), isMinus }
}

function transactionLine(row: PTTransactionRecordRec, card: string, words: Wording): Line {
  if (typeOf(row) === 'transfer') return transferLine(row, row.TransactionDate, row.Points, card, words)
  const date = words.date(row.TransactionDate)
  if (typeOf(row) === 'redemption') {
    return { kind: 'redemption', date, what: `Redeemed at ${words.place(row)}`, points: `(${unsigned(row.Points)})`, isMinus: true }
  }
  const points = showPoints(readFigure(row.Points))
  return { kind: 'earning', date, amount: `P ${row.TransactionAmount}`, what: `Earned at ${words.place(row)}`, points, isMinus: false }
}

export const TABS = ['All', 'Earning', 'Redemption', 'Transfer']

/** What a tab says in place of its lines, if it has none. */
export const emptyTextOf = (history: CardHistory, tab: number) =>
  TABS[tab] === 'Transfer' ? history.NoTransfersText : history.NoTransactionsText

/** The first lines of a tab; `undefined` while its answer has not come. The first tab never has more than ten. */
export function linesOf(history: CardHistory, tab: number, limit: number, words: Wording): Line[] | undefined {
  const card = history.CardNumber
  if (TABS[tab] === 'Transfer') {
    return history.TransferHistory?.slice(0, limit).map(row => transferLine(row, row.TransactionDateTime, row.PtsTransfer, card, words))
  }
  const rows = [history.AllHistory?.slice(0, 10), history.EarningHistory, history.RedemptionHistory][tab]
  return rows?.slice(0, limit).map(row => transactionLine(row, card, words))
}
