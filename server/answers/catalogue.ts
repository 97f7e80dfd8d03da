/*
 * Answers the app's calls about coupons, perks, flash deals, malls and pictures by reading the
 * catalogue and reshaping its rows into the reply that each operation expects. Sync calls hand the
 * app's last sync date to pull or compare it with DATE_UPDATED themselves. The targeted calls pass
 * their card numbers through cardTypes first, so the offers depend on the cards of the session's
 * member. Redemption counts come from usage(), which is asked anew in each call, and redeemQueued
 * takes in the batch of redemptions that the app sends. The routes function adds plain web
 * addresses, among them the perk pictures that the flash deal answer links to.
 */
import type { Coupon } from '@server/catalogue/coupons'
import { mallRow, malls, mallsNear } from '@server/catalogue/malls'
import { idOfImage } from '@server/catalogue/perks'
import { bannerImage, mainImage, perkImage, storeImage } from '@server/catalogue/pictureCache'
import { catalogueRoutes } from '@server/catalogue/routes'
import { merchantCode, promoCategories } from '@server/catalogue/shops'
import { answer, type CallContext } from '@server/dispatch'
import { redeemingCard } from '@server/members/cards'
import { sampleImages } from '@server/sample/images'
import type { World } from '@server/world'
import type { Hono } from 'hono'
import { NULL_DATE_TIME } from '@/model/fields'
import * as content from '@/model/operations/catalogue'
import {
  CouponPerTypeImagesRec,
  STRUCT_RORUZE_CMS_PERKS_IMAGESRec,
  type STRUCT_RORUZE_CMS_PERKS_MAIN_VRec,
  STRUCT_RORUZE_CMS_PERKS_MRCH_CODE_VRec,
} from '@/model/ZaREDA_VOZ_UZA'

/** Wraps rows in the content service's envelope. `most` limits their number; 0 means no limit. */
const reply = <R>(rows: readonly R[], most = 0) => ({
  Response: { ResponseCode: 101, ResponseMessage: '', ResponseData: most > 0 ? rows.slice(0, most) : rows },
})

/** The types of the listed cards. Only the member's own cards count, so nobody sees the offers of others. */
function cardTypes({ world, session }: CallContext, numbers: string): string[] {
  // The numbers are compared as exact text, so a space after a comma would keep a card from
  // matching.
  const asked = numbers.split(',')
  // Starts from the member's cards and not from the request, so an unknown number simply has no
  // effect. Two listed cards of one type give that type twice.
  return world.members.cards.filter(({ number, owner }) => owner?.id === session.userId && asked.includes(number)).map(({ type }) => type)
}

/**
 * Builds the answer for one kind of coupon picture. The three picture operations differ only in
 * pictureOf, which returns undefined when a coupon has no picture of that kind, as with a coupon
 * that has no banner.
 */
const couponImages = (operation: typeof content.GET_COUPON_MAIN_IMG, pictureOf: (coupon: Coupon) => Uint8Array | undefined) =>
  answer(operation, ({ InputParam: { CouponIds, LastSyncDate, MaxRecords } }, { world }) => {
    const images = world.catalogue.coupons.listed(CouponIds).flatMap(coupon => {
      // The date is tested first, so pictureOf is not called for a coupon that has not changed
      // since the last sync.
      const ImageBinary = coupon.row.DATE_UPDATED >= LastSyncDate && pictureOf(coupon)
      // flatMap drops the empty list, so a coupon that is too old or has no picture leaves no gap
      // in the reply.
      return ImageBinary ? CouponPerTypeImagesRec({ CouponId: coupon.row.COUPON_ID, ImageBinary }) : []
    })
    // The limit is applied after the filtering, so skipped coupons do not use it up: with a limit
    // of 2 and five listed coupons of which the first is unchanged, the second and third are sent.
    return reply(images, MaxRecords)
  })

/**
 * Adds the number of redeemed units to each perk row. The rows are copied, so the catalogue's own
 * rows stay without the count, and a perk that is missing from the usage gets 0.
 */
function withCounts(world: World, rows: readonly STRUCT_RORUZE_CMS_PERKS_MAIN_VRec[]) {
  // Asked once for the whole list and not once per row.
  const usage = world.catalogue.usage()
  return rows.map(row => ({ ...row, PERK_REDEEM_COUNT: usage.get(row.PERKS_ID)?.units ?? 0 }))
}

/**
 * The world is passed as a function and called inside the request, so a handler works with the
 * world of that moment and not with the one at start-up.
 */
export function routes(app: Hono, world: () => World): void {
  app.route('/local/catalogue', catalogueRoutes(world))
  app.get('/pictures/perks/:id{\\d+\\.svg}', http => {
    // The route pattern admits only digits followed by .svg, and parseInt stops at the dot, so
    // 12.svg gives perk 12.
    const perk = world().catalogue.perks.get(Number.parseInt(http.req.param('id'), 10))
    return perk ? http.body(new Uint8Array(perkImage(perk.offer)), 200, { 'content-type': 'image/svg+xml' }) : http.notFound()
  })
}

export const answers = [
  // ---- Coupons and offers

  answer(content.GET_ALL_CATEGORIES, () => ({
    Categories: promoCategories,
  })),
  answer(content.GET_ALL_COUPON_INFO, ({ InputParam: { LastSyncDate, MaxCoupons } }, { world }) =>
    reply(world.catalogue.coupons.pull(LastSyncDate), MaxCoupons),
  ),
  answer(content.GET_TARGETTED_COUPON_INFO, ({ InputParam: { Cardnumbers, LastSyncDate, MaxRecords } }, context) =>
    reply(context.world.catalogue.coupons.pull(LastSyncDate, cardTypes(context, Cardnumbers)), MaxRecords),
  ),
  answer(content.GET_ALL_DELETED_COUPONS, ({ CouponIds }, { world }) => ({ DeletedCoupons: world.catalogue.coupons.withdrawn(CouponIds) })),
  couponImages(content.GET_COUPON_MAIN_IMG, ({ offer }) => mainImage(offer)),
  couponImages(content.GET_COUPON_BANNER_IMG, ({ offer, hasBanner }) => (hasBanner ? bannerImage(offer) : undefined)),
  couponImages(content.GET_COUPON_STORE_IMG, ({ shop }) => storeImage(shop)),
  answer(content.Func_GetClaimedCoupons, (_, { world, session }) => ({
    ClaimedCoupons: world.catalogue.claimsOf(session.userId).map(([id, { item, amount }]) => ({
      CLAIMED_ID: id,
      COUPON_ID: String(item),
      STATUS: 1,
      USER_ID: session.userId,
      TX_AMOUNT: amount,
    })),
  })),
  answer(content.GetOfferStoreCategory, ({ Request: { CouponId } }, { world }) => {
    // The type is undefined for an unknown coupon, and the two lines below both rely on that.
    const type = world.catalogue.coupons.get(CouponId)?.row.COUPON_MAINTYPE
    // Anything whose type lacks INSIDE falls into category 2, and so does an unknown coupon.
    const CATEGORY = type?.includes('INSIDE') ? 1 : 2
    // The response code tells the two cases of category 2 apart: 101 means that the coupon was
    // found, 100 that it was not.
    return { Response: { ResponseCode: type ? 101 : 100, ResponseMessage: '', ResponseData: { CATEGORY } } }
  }),

  // ---- Perks and flash deals

  answer(content.GET_ALL_PERKS_INFO, ({ LastSyncDate }, { world }) => ({
    Perks: withCounts(world, world.catalogue.perks.pull(LastSyncDate)),
  })),
  answer(content.GET_ALL_PERKS_INFO_TARGETTED, ({ CardNumbers }, context) => ({
    TargettedPerks: withCounts(context.world, context.world.catalogue.perks.pull(NULL_DATE_TIME, cardTypes(context, CardNumbers))),
  })),
  answer(content.GET_ALL_PERKS_DELETED, ({ PerksIDs }, { world }) => ({
    DeletedPerks: world.catalogue.perks
      .withdrawn(PerksIDs)
      .map(perk => ({ ...perk, TYPE: perk.PERK_TYPE, LIGHTBOX_IMAGE_ID: perk.FLASHDEAL_IMAGE_ID })),
  })),
  answer(content.GET_PERKS_IMAGES, ({ PerkImageIds }, { world }) => ({
    PerkImages: PerkImageIds.split(',').flatMap(id => {
      // The request names pictures, not perks, so the perk's id has to be derived from the
      // picture's id before the lookup.
      const perk = world.catalogue.perks.get(idOfImage(id))
      if (!perk) return []
      const { PERKS_ID, DATE_ADDED, DATE_UPDATED } = perk.row
      // The file name is made from the perk's id, so perk 7 gets perk-7.svg.
      const file = { IMAGE_BINARY: perkImage(perk.offer), IMAGE_FILENAME: `perk-${PERKS_ID}.svg`, IMAGE_FILETYPE: 'svg' }
      // The picture id goes back exactly as it was asked for, so the app can match the reply to
      // its request.
      return STRUCT_RORUZE_CMS_PERKS_IMAGESRec({ PERK_IMAGE_ID: id, PERKS_ID, ...file, STATUS: true, DATE_ADDED, DATE_UPDATED })
    }),
  })),
  answer(content.GET_PERKS_MERCHANT_CODES, ({ PerkIds, LastSyncDate }, { world }) => ({
    PerkMerchantCodes: world.catalogue.perks
      .listed(PerkIds)
      .filter(({ row }) => !row.IS_DELETED && row.DATE_UPDATED >= LastSyncDate)
      .flatMap(({ row: { PERKS_ID, MERCHANT_ID }, shop }) =>
        shop.malls.map(mall =>
          STRUCT_RORUZE_CMS_PERKS_MRCH_CODE_VRec({
            ID: PERKS_ID * 100 + mall.id,
            PERKS_ID,
            MERCHANT_ID,
            BRANCH_CODE: mall.code,
            MERCHANT_CODE: merchantCode(shop, mall),
            STATUS: true,
          }),
        ),
      ),
  })),
  answer(content.GET_PERKS_REDEEMED_COUNT, (_, { world }) => ({
    PerksRedeemedCount: [...world.catalogue.usage()]
      .filter(([id]) => world.catalogue.perks.get(id))
      .map(([PERKS_ID, { units, last }]) => ({ PERKS_ID, REDEEM_COUNT: units, LATEST_REDEEMED_DATE: last })),
  })),
  answer(content.GetFlashDealRdmpCount, ({ PerksIDs }, { world }) => {
    // One look at the usage serves all the listed perks.
    const usage = world.catalogue.usage()
    const FlashDealRedemption = world.catalogue.perks
      .listed(PerksIDs)
      .map(({ row: { PERKS_ID } }) => ({ PERKS_ID: String(PERKS_ID), QTY_LEFT: usage.get(PERKS_ID)?.units ?? 0 }))
    // The envelope is built here and not by reply, because the list and the server's clock stand
    // directly in Response instead of under ResponseData.
    return { Response: { ResponseCode: 101, ResponseMessage: '', FlashDealRedemption, ServerDate: world.now() } }
  }),
  answer(content.GetPerkSubStatus, ({ PerksID }, { world }) => {
    // An unknown id is passed on as undefined, so unavailableReason also decides what to report
    // for a perk that does not exist.
    const SubStatus = world.catalogue.unavailableReason(world.catalogue.perks.get(PerksID))
    // A reason of 0 means that nothing stands in the way. A reason of 3, for example, gives Status
    // false and SubStatus 3.
    return { Response: { Status: SubStatus === 0, SubStatus } }
  }),
  answer(content.GetFlashDeal, (_, { world }) => {
    const deal = world.catalogue.flashDeal()
    // Without a current deal the reply has no ActiveFlashDeal at all, so Success must be looked at
    // first.
    if (!deal) return { Success: false }
    const { PERKS_ID, HEADLINE, SUB_HEADLINE, DATE_END, SUB_TYPE_ID, MAX_REDEEM_COUNT } = deal.row
    // Held at 0 from below, because more units may be counted than the maximum allows: 50 allowed
    // and 12 used leave 38, while 50 allowed and 53 used leave 0.
    const QTY_LEFT = Math.max(0, MAX_REDEEM_COUNT - (world.catalogue.usage().get(PERKS_ID)?.units ?? 0))
    // This path must stay in step with the picture route in routes, which expects the perk's
    // number followed by .svg.
    const IMG_URL = `${world.address}/pictures/perks/${PERKS_ID}.svg`
    const ActiveFlashDeal = {
      PERKS_ID,
      HEADLINE,
      SUB_HEADLINE,
      DATE_END,
      IMG_URL,
      SERVER_DATE: world.now(),
      QTY_LEFT,
      TYPE: Number(SUB_TYPE_ID),
    }
    return { ActiveFlashDeal, Success: true }
  }),
  answer(content.INSERT_ALL_PERKS_REDEMPTIONS, ({ PerksRedemptions }, { world }) => {
    // Renames the app's fields to those of the catalogue and looks up the card for each redemption
    // separately, so one batch can hold redemptions of several cards.
    world.catalogue.redeemQueued(
      PerksRedemptions.map(({ EXTERNAL_ID, PERKS_ID, MERCHANT_CODE, TRANSACTION_AMOUNT, CARD_NUMBER }) => ({
        id: EXTERNAL_ID,
        perk: PERKS_ID,
        merchantCode: MERCHANT_CODE,
        amount: TRANSACTION_AMOUNT,
        card: redeemingCard(world, CARD_NUMBER),
      })),
    )
    // What redeemQueued returns is not passed on, so the app gets the same empty reply however
    // many redemptions were accepted.
    return {}
  }),

  // ---- Malls

  answer(content.GET_ALL_PERKS_MALL_BRANCHES, ({ LastSyncDate }, { world }) => ({
    MallBranches: malls.map(mall => mallRow(mall, world.catalogue.updated)).filter(({ DATE_UPDATED }) => DATE_UPDATED >= LastSyncDate),
  })),
  answer(content.GET_NEAR_COUPON_IDS, ({ Latitude, Longtitude }, { world }) => ({
    NearCouponsIdList: world.catalogue.near(Latitude, Longtitude).map(({ row: { COUPON_ID } }) => ({ COUPON_ID })),
  })),
  answer(content.GetNearMallBrnchId, ({ Latitude, Longtitude }) => {
    // Relies on mallsNear listing the closest mall first. The variable is undefined if the list is
    // empty.
    const [nearest] = mallsNear(Latitude, Longtitude)
    // The distance is also 0 when no mall was found, so a distance of 0 has a meaning only
    // together with a branch code.
    return { NearestBranch: { BranchCode: nearest?.mall.code ?? '', BranchDistance: nearest?.distance ?? 0 } }
  }),
  answer(content.GetNearestBranchName, ({ GetNearestMallBranch: { BranchCode } }) => ({
    Response: malls.find(({ code }) => code === BranchCode)?.name ?? '',
  })),

  // ---- Pictures and time

  answer(content.GetAllImages, () => reply(sampleImages())),
  answer(content.ServerDataSync, () => ({ LocalImages: sampleImages() })),
  answer(content.GetServerDateTime, (_, { world }) => ({ DateTime: world.now() })),
]
