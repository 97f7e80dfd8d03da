import { OpenChange } from '@/core/openChanges'
import { hasPassed } from '@/core/time'
import { record, text } from '@/model/fields'
import { sameNumber } from '@/model/mobile'
import { MemberData } from '@/model/operations/verification'
import { handled } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { callServer } from '@/runtime/server'
import { settings } from '@/runtime/settings'
import { sql, transaction } from '@/store/sql'
import { LocalUserInfo } from '@/store/tables'
import { SLOWEST_SERVER } from './openTransfer'

/** The last new mobile number that was sent, and a card that it is for, until it is known whether the server has taken it. */
export const openMobile = new OpenChange('mobile number', record({ card: text(), mobile: text() }))

/** The server has the new number. */
export function storeMobile(mobile: string): Promise<unknown> {
  const store = sql`UPDATE ${LocalUserInfo} SET "MobileNo" = ${mobile} WHERE ${LocalUserInfo.Id} = ${userId()}`
  return handled('Verification.StoreMobile', () => transaction(store, openMobile.ending()))
}

/**
 * The number that gets the member's codes: the stored one, or a new one that the server has although its answer was lost.
 * It fails if the server does not answer, because the server refuses an operation that a code to the wrong number confirms.
 */
export async function numberForCodes(stored: string): Promise<string> {
  const open = await openMobile.get()
  if (!open) return stored
  const options = { place: 'AccountPage/UpdateProfile', timeout: settings.tillTimeout }
  const { Response } = await callServer(MemberData, { cardnum: open.card }, options)
  const { Mobile } = Response.MemberDetails
  if (sameNumber(Mobile, open.mobile)) {
    await storeMobile(open.mobile)
    return open.mobile
  }
  // A refusal has no number, and says nothing about the change.
  if (Mobile !== '' && hasPassed(open.keptAt, SLOWEST_SERVER)) await handled('Verification.EndMobile', () => openMobile.end())
  return stored
}
