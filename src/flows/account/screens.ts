import { soon } from '@/flows/soon'
import { boolean, email, phoneNumber, secret, text } from '@/model/fields'

export const screens = {
  CardDetails: soon(
    'AccountPage',
    'CardDetails',
    { CardNumberParam: secret(), ModuleName: text(), ShowModulePopup: boolean() },
    'accounts',
  ),
  AddCard: soon('AccountPage', 'AddCard'),
  BlockCard: soon('AccountPage', 'BlockCard', {
    RegEmail: email(),
    MobileNo: phoneNumber(),
    IsSuccess: boolean(),
    IsFailed: boolean(),
    FailedMessage: text(),
    BlockedCardNo: secret(),
  }),
  PTScreen: soon('PointsTransfer', 'PTScreen', {
    isTransferSuccess: boolean(),
    isSrcCardNoSuccess: secret(),
    isDescCardNoSuccess: secret(),
    isAmountSuccess: text(),
    PopUpBoolean: boolean(),
    FailedMessage: text(),
  }),
  TransactionHistory: soon('AccountPage', 'TransactionHistory'),
  VCscreen: soon(
    'VirtualCard',
    'VCscreen',
    {
      Link: secret(),
      tavocardno: secret(),
      tavocardtype: text(),
      tavoname: text(),
      tavocarddob: secret(),
      tavocardgender: text(),
      tavocardsequence: text(),
      tavocardexpirydate: text(),
    },
    'card',
  ),
}

declare module '@/runtime/screens' {
  interface Journeys {
    account: typeof screens
  }
}
