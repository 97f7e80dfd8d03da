/*
 * Carries a pending operation into the screen that confirms it and back out again, with one table
 * read in both directions. `inputsOf` turns the record into the inputs a screen is opened with,
 * and `pendingOf` rebuilds a record from the inputs that screen received. A field without an entry
 * for a screen does not make the trip, so a new field of the record has to be added under each
 * screen that needs it. The `satisfies` clause lets the compiler reject a misspelt field or input.
 */
import { withoutBlanks } from '@/core/cardFormat'
import type { ScreenInputs, ScreenName } from '@/runtime/screens'
import { PendingRec } from './pending'

/**
 * Each screen that confirms an operation has its own names for the operation's fields. This is the one place that
 * translates them: the field of `PendingRec`, then the screen's input.
 */
const INPUTS = {
  // ---- By a code
  OneTimePassword: {
    ReqType: 'RequestType',
    MobileNumber: 'MobileNumber',
    CardNumber: 'CardNumber',
    Email: 'RegisteredEmail',
    CardName: 'CardName',
    Fname: 'FName',
    MemUpdFields: 'UpdMemFields',
    MemUpdPrevData: 'UpdMemPrevData',
    MemUpdNewData: 'UpdMemNewData',
  },
  PTOTP: {
    CardNumber: 'PTSrcCardNo',
    PtDestCardNo: 'PTDestCardNo',
    PtAmount: 'PTAmount',
    Email: 'RegEmail',
    MobileNumber: 'MobileNumber',
  },
  OSOneTimePassword: { MobileNumber: 'InMobile', CardNumber: 'InResult', MemUpdFields: 'InIPayURL', MemUpdPrevData: 'InRemarks' },
  RegOTP: {
    MobileNumber: 'MobileNumber',
    CardNumber: 'CardNumber',
    Email: 'Email',
    Password: 'Password',
    TAVOType: 'TAVOType',
    CardName: 'NameOnCard',
    Bday: 'Bday',
    CardExpiry: 'CardExpiry',
  },
  FCOTP: { ReqType: 'Type', MobileNumber: 'MobileNumber', CardNumber: 'CardNumber', Email: 'EmailAddress', Fname: 'FirstName' },
  ChangePassOTP: {
    ReqType: 'RequestType',
    MobileNumber: 'MobileNumber',
    CardNumber: 'CardNumber',
    Email: 'Email',
    Password: 'Password',
    Fname: 'Firstname',
  },

  // ---- By a security question
  AccountSecurityQuestions: {
    ReqType: 'ReqType',
    CardNumber: 'CardNoToBlock',
    MobileNumber: 'MobileNo',
    Email: 'RegEmail',
    CardName: 'CardName',
    Fname: 'FName',
    MemUpdFields: 'MemUpdFields',
    MemUpdPrevData: 'MemUpdPrevData',
    MemUpdNewData: 'MemUpdNewData',
    Password: 'Password',
  },
  PTSecurityQuestions: {
    ReqType: 'PTType',
    CardNumber: 'PtsTransSrcCard',
    PtDestCardNo: 'PtsTransDestCard',
    PtAmount: 'PtsTransAmount',
    Email: 'RegEmailAddress',
    MobileNumber: 'MobileNumber',
  },
  ChangePassSecQuestion: { ReqType: 'ReqType', Email: 'RegEmail', Password: 'Password', Fname: 'FName' },
  FCSecurityQuestion: {
    ReqType: 'ReqType',
    CardNumber: 'CardNoToBlock',
    MobileNumber: 'MobileNo',
    Email: 'RegEmail',
    CardName: 'CardName',
    Fname: 'Fname',
    MemUpdFields: 'MemUpdFields',
    MemUpdPrevData: 'MemUpdPrevData',
    MemUpdNewData: 'MemUpdNewData',
    Password: 'Password',
  },
} as const satisfies { [N in ScreenName]?: { [F in keyof PendingRec]?: keyof ScreenInputs<N> } }

/**
 * Screens with an entry in the table, so adding one there also admits it to both functions below.
 */
export type StepName = keyof typeof INPUTS

/** The operation as the inputs of the screen that confirms it. */
export function inputsOf<N extends StepName>(screen: N, pending: PendingRec): Partial<ScreenInputs<N>> {
  // The copy keeps the caller's record as it was. The card number loses its blanks here for each
  // screen: '5888 0001 2026 2021' reaches `PTOTP` as `PTSrcCardNo` '5888000120262021'.
  const values = { ...pending, CardNumber: withoutBlanks(pending.CardNumber) }
  // `Object.entries` forgets the literal names, hence the casts; the compiler checks the names at
  // the table, not here. A `PtAmount` of '100' leaves as `PTAmount` for `PTOTP`, but as
  // `PtsTransAmount` for `PTSecurityQuestions`.
  return Object.fromEntries(Object.entries(INPUTS[screen]).map(([field, input]) => [input, values[field as keyof PendingRec]])) as never
}

/** The operation that a screen has to confirm. */
export function pendingOf<N extends StepName>(screen: N, inputs: ScreenInputs<N>): PendingRec {
  // `PTOTP`, `OSOneTimePassword` and `RegOTP` have no entry for `ReqType`, so the request type is
  // not restored for them and their host has to supply it.
  return PendingRec(Object.fromEntries(Object.entries(INPUTS[screen]).map(([field, input]) => [field, Reflect.get(inputs, input)])))
}
