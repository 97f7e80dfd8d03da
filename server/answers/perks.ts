/*
 * Finds the perks on offer at the mall nearest to a phone and redeems a perk with a member's card.
 * A plain text page lists the merchant codes of each shop with a perk on offer. A redemption
 * passes such a code on to the catalogue together with the card and the amount.
 */
import { mallsNear } from '@server/catalogue/malls'
import { merchantCode } from '@server/catalogue/shops'
import { answer } from '@server/dispatch'
import { redeemingCard } from '@server/members/cards'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import type { Hono } from 'hono'
import { GET_ALL_PERKS_NEAR_MALL_BRANCH_ID, InsertRedeemedPerks, redemptionId } from '@/model/operations/perks'

export const hints = ['Merchant codes for redeeming perks are listed at /local/merchant-codes. Kapeng Umaga takes KAPE-TAL.']

export function routes(app: Hono, world: () => World): void {
  app.get('/local/merchant-codes', http => {
    // The set keeps a shop to one line even when several of its perks are on offer.
    const shops = new Set(
      world()
        .catalogue.perks.onOffer()
        .map(({ shop }) => shop),
    )
    const lines = [...shops].map(shop => `${shop.name.padEnd(24)}${shop.malls.map(mall => merchantCode(shop, mall)).join('  ')}`)
    return http.text(lines.sort().join('\n'))
  })
}

export const answers = [
  answer(GET_ALL_PERKS_NEAR_MALL_BRANCH_ID, ({ TextLatitude, TextLongtitude, IsPrestige }, { world }) => {
    // The radius is infinite, so distance alone rules out no mall. The first one returned is taken
    // as the nearest.
    const [nearest] = mallsNear(Number.parseFloat(TextLatitude), Number.parseFloat(TextLongtitude), Number.POSITIVE_INFINITY)
    if (!nearest) return {}
    const perks = world.catalogue.perks
      .onOffer()
      .filter(({ shop, row }) => shop.malls.includes(nearest.mall) && (IsPrestige || !row.IS_PRESTIGE))
    return { NearBranchCode: nearest.mall.code, NearPerksIds: perks.map(({ row: { PERKS_ID } }) => ({ PERKS_ID })) }
  }),

  // It needs no session: a phone keeps the last member's cards after a sign-out, and may still redeem with them.
  answer(InsertRedeemedPerks, (purchase, { world }) => {
    // The card lookup is inside the try as well, so a Refusal from it also becomes a plain false.
    // Other errors are passed on.
    try {
      world.catalogue.redeemNow({
        id: redemptionId(world.day(), purchase),
        perk: purchase.PERKS_ID,
        merchantCode: purchase.MERCHANT_CODE,
        amount: purchase.TRANSACTION_AMOUNT,
        card: redeemingCard(world, purchase.CARD_NUMBER),
      })
      return { Response: true }
    } catch (error) {
      if (error instanceof Refusal) return { Response: false }
      throw error
    }
  }),
]
