import { Func_JoinCardNumbers } from '@/core/cards'
import type { LocalUserCardsRec } from '@/model/local'
import { GetRedeemedCardsByCardnum } from '@/model/operations/member'
import { callServer } from '@/runtime/server'

/** Which of the member's cards have redeemed a stamp promotion. */

type Card = Pick<LocalUserCardsRec, 'CardNumber'>

async function redeemedNumbers(UserCards: readonly Card[], PromoId: string): Promise<string[]> {
  const { Response } = await callServer(GetRedeemedCardsByCardnum, { Request: { Cardnumbers: Func_JoinCardNumbers(UserCards), PromoId } })
  return Response.ResponseData.map(({ Cardnumber }) => Cardnumber)
}

/** The cards that have redeemed it, in the server's order. */
export async function Func_GetRedeemedCards<C extends Card>(UserCards: readonly C[], PromoId: string): Promise<C[]> {
  const numbers = await redeemedNumbers(UserCards, PromoId)
  return numbers.flatMap(number => UserCards.find(({ CardNumber }) => CardNumber === number) ?? [])
}

/** The cards that have not redeemed it. */
export async function Func_FilterRedeemedCards<C extends Card>(UserCards: readonly C[], PromoId: string): Promise<C[]> {
  const numbers = await redeemedNumbers(UserCards, PromoId)
  return UserCards.filter(({ CardNumber }) => !numbers.includes(CardNumber))
}
