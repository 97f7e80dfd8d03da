/** The account page, the virtual card, the history, and the checks before a card is added or points are moved. */
import { AddCardValidationRec, MemberDetailItem2Rec, MemberDetailRec } from '@/model/account'
import { boolean, date, dateTime, decimal, integer, list, secret, text } from '@/model/fields'
import { ActivationLinkAPIRec } from '@/model/memberService'
import { dataAction, entityAction, memberService, operation } from '@/model/operation'

// ---- Account page

export const GetServerDate = dataAction('AccountPage/CardDetails', 'GetServerDate', { DateTime: dateTime() })

/** What a card's holder has spent at the retail stores, as of `RefreshDate`. */
export const GetTotalSpending = operation(
  'GetTotalSpending',
  { CardNumber: secret() },
  { TotalAmount: decimal(), Success: boolean(), RefreshDate: date() },
)

/** How many milliseconds the virtual card shows its QR side. */
export const VirtualTimeout = operation('VirtualTimeout', {}, { SetTimeout: integer() })

// ---- Removing, adding and blocking cards

/** Removing the last card deactivates the account. */
export const RemoveCard = memberService(
  'RemoveCard',
  'unregistered_card.dtd',
  'UC',
  { cardnum: secret(), email: text() },
  { Response: ActivationLinkAPIRec },
)
/** The second `MessageCode` with which `RemoveCard` reports success. */
export const REMOVED = 'TAVOAPI-0096'

export const SendEmailRC = operation(
  'SendEmailRC',
  { To: text(), From: text(), Cardnumber: secret(), CardType: text(), RecipientFirstname: text() },
  {},
)
export const SendEmailDA = operation('SendEmailDA', { To: text(), From: text(), RecipientFirstname: text() }, {})

/** Deletes the signed-in member from the application server's users. */
export const DeleteUser = entityAction('DeleteUser', { Id: integer() }, {})

/** Whether a card can be added to the account. `dob` is written like `04/12/1991`. */
export const AddCardValidation = memberService(
  'AddCardValidation',
  'addcard_validation.dtd',
  'ACVAL',
  { cardnum: secret(), cardname: text(), email: text(), dob: secret() },
  { Response: AddCardValidationRec },
)

/** The account's card numbers, encrypted: one in `SingleRecord`, or several in `MultipleRecord`. */
export const FetchDataAction = dataAction('AccountPage/BlockCard', 'FetchDataAction', {
  SingleRecord: MemberDetailRec,
  MultipleRecord: list(MemberDetailItem2Rec),
  RowNumber: integer(), // of the last card, counted from 0
})

// ---- Points

/** Whether points can be moved between two cards. */
export const PointsTransferChecker = operation(
  'PointsTransferChecker',
  { emailaddress: text(), sourceCardNo: secret(), DestCardNo: secret() },
  { ResponseCode: text(), ResponseText: text(), ResponseDestName: text(), SourceStatus: text(), DestinationStatus: text() },
)

/** Answers with JSON text; `model/history.ts` has its records. The sort "D" puts the newest row first. */
const history = (name: string, functionCode: string) =>
  memberService(
    name,
    'transaction_history.dtd',
    functionCode,
    { cardnum: secret(), maxtrancount: text(), sort: text() },
    { Response: text() },
  )

export const ActionTransactionHistory = history('TransactionHistory', 'TRANS')
export const PointsTransferHistory = history('PointsTransferHistory', 'PTHIST')
