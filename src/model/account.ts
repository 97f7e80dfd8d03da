/** Records about the cards of an account. */
import { boolean, date, email, list, type Rec, record, text } from './fields'
import { structure } from './forms'

/** The code and text of any answer of the member service. */
export const GeneralResponseRec = structure('GeneralResponse', { MessageCode: text(), MessageText: text() })

export const AddCardValidationRec = structure('AddCardValidation', {
  CardNumber: text('', { json: 'Cardnumber' }),
  CardName: text('', { json: 'Cardname' }),
  Email: email(),
  MessageCode: text(),
  MessageText: text(),
  DOB: text(),
})

// ---- Card numbers

export const MemberDetailRec = structure('MemberDetail', { CardNumber: text() })
export type MemberDetailRec = Rec<typeof MemberDetailRec>
export const MemberDetail1List = list(MemberDetailRec)

export const MemberDetailItem2Rec = structure('MemberDetailItem2', { CardNumber: text() })
export const CardDetailSingleRec = structure('CardDetailSingle', { MemberDetails: MemberDetailRec })
export const CardDetailMultipleRec = structure('CardDetailMultiple', { MemberDetails: list(MemberDetailItem2Rec) })

// ---- What screens hold

/** The card on the account page. */
export const TextTextTextTextTextTextTextTextDateDateEmailRecord = record({
  Balance: text(),
  CardExpiry: text(),
  Cardnumber: text(),
  CardType: text(),
  Earned: text(),
  NameOnCard: text(),
  PointsSpending: text(), // the spending at the retail stores; empty until the server has told it
  TotalSpending: text(),
  MemberSince: date(),
  SpendingRefreshDate: date(),
  Email: email(),
})

/** Whether the account page waits for the spending. */
export const Boolean2Record = record({ ForTotalSpending: boolean() })
