/** What the member service's two history answers hold. Dates, amounts and points stay texts, as it sends them. */
import { json, list, mandatory, nested, type Rec, record, text } from './fields'
import { structure } from './forms'

const place = { EstablishmentName: text(), BranchName: text() }
const transferCards = { SrcCardnumber: text(), DestCardnumber: text(), DestFirstName: text() }

export const PTTransactionRecordRec = structure('PTTransactionRecord', {
  TransactionDate: text('', { json: 'TransactionDateTime' }),
  ...place,
  TransactionAmount: text(),
  Points: text(), // a redemption's may have a minus sign
  TypeOfPoints: text(),
  TransactionType: text(), // Awarding, Redemption or Transfer, in any letter case
  Description: text(),
  TransactionNumber: text(),
  ...transferCards,
})
export type PTTransactionRecordRec = Rec<typeof PTTransactionRecordRec>

export const PTTransferRecordRec = structure('PTTransferRecord', {
  TransactionDateTime: text(),
  ...place,
  PtsTransfer: text(),
  Channel: text('', { json: 'TypeOfPoints' }),
  ...transferCards,
})
export type PTTransferRecordRec = Rec<typeof PTTransferRecordRec>

// ---- An answer has its rows under "TransHistory" and "TransactionRecord": an array of several, or one object.

export const PTTransactionHistoryListRec = structure('PTTransactionHistoryList', {
  TransactionRecordList: json('TransactionRecord', list(PTTransactionRecordRec)),
})
export const PTTransactionHistorySingleRec = structure('PTTransactionHistorySingle', {
  TransactionRecordSingle: json('TransactionRecord', nested(PTTransactionRecordRec)),
})
export const DeserializedPTTransacHistoryListRec = structure('DeserializedPTTransacHistoryList', {
  TransactionHistory: json('TransHistory', nested(PTTransactionHistoryListRec)),
})
export const DeserializedPTTransacHistorySingleRec = structure('DeserializedPTTransacHistorySingle', {
  TransactionHistory: json('TransHistory', mandatory(nested(PTTransactionHistorySingleRec))),
})

export const PTTransferHistoryListRec = structure('PTTransferHistoryList', {
  TransferRecordList: json('TransactionRecord', list(PTTransferRecordRec)),
})
export const PTTransferHistorySingleRec = structure('PTTransferHistorySingle', {
  TransferRecordSingle: json('TransactionRecord', nested(PTTransferRecordRec)),
})
export const DeserializedPTTransferHistoryListRec = structure('DeserializedPTTransferHistoryList', {
  TransferHistory: json('TransHistory', nested(PTTransferHistoryListRec)),
})
export const DeserializedPTTransferHistorySingleRec = structure('DeserializedPTTransferHistorySingle', {
  TransferHistory: json('TransHistory', mandatory(nested(PTTransferHistorySingleRec))),
})

/** The parts of a date-time text. */
export const TextTextTextTextTextRecord = record({ AmPm: text(), Date: text(), Hour: text(), Minute: text(), Time: text() })
