/*
 * Answers the app's calls about stamp promotions: which are open, how far a card has come, and the
 * reward for a full card. Each call gets a stamp book for the current world, finds the progress of
 * one card in one promotion, and reads or changes it. Calls about a single card go through
 * ownProgress, which limits them to the member's own cards. The two lists use ownCards for the
 * same purpose. A local route adds stamps without a purchase, for trying things out.
 */
import type { CallContext } from '@server/dispatch'
import { answer } from '@server/dispatch'
import { enrolmentPages } from '@server/journey/enrolment'
import { descriptionOf, termsOf } from '@server/journey/promotions'
import type { Progress } from '@server/journey/stamps'
import { stampBook } from '@server/journey/stamps'
import { cardByNumber, ownCards } from '@server/members/cards'
import { orRefuse, signedIn } from '@server/members/rights'
import { circlePicture, promoBackground, promoPicture } from '@server/pictures/journey'
import { Refusal } from '@server/refusal'
import type { World } from '@server/world'
import type { Hono } from 'hono'
import * as journey from '@/model/operations/journey'

export const hints = [
  'Journey: ana@example.com is half way in promotion 1, has completed 2 and has redeemed 3; ben@example.com differs by card.',
  '  POST /local/stamps {"card": "5888010020261017", "promo": 1} adds a stamp.',
]

export function routes(app: Hono, world: () => World): void {
  app.route('/Enrollment', enrolmentPages)
  // Meant for trying out the journey by hand: it takes any card number, not just those of a
  // signed-in member.
  app.post('/local/stamps', async http => {
    const { card, promo } = await http.req.json<{ card: unknown; promo: unknown }>()
    const book = stampBook(world())
    // The fields can be of any JSON type, so both are turned into text. Promotion 1 is found
    // whether it is sent as a number or as a string.
    const progress = book.find(cardByNumber(world(), String(card)), String(promo))
    if (!progress) return http.json({ error: 'There is no such card or promotion.' }, 404)
    book.stamp(progress)
    // The count is read after the stamp was added, so the reply includes it.
    return http.json({ stamps: progress.purchases.length, stops: progress.promotion.stops })
  })
}

/** The progress of one of the signed-in member's cards. Any other card is refused. */
function ownProgress(context: CallContext, cardNumber: string, promoId: string): Progress {
  // The list is empty for a card that is not the member's, so its first entry is undefined and
  // orRefuse ends the call before any progress is looked up.
  const progress = stampBook(context.world).find(orRefuse(ownCards(context, cardNumber)[0]), promoId)
  if (!progress) throw new Refusal('UnknownPromotion', 'This promotion is no longer available.', 404)
  return progress
}

/**
 * The common envelope of these replies, with the code as text. An empty list is also a success.
 */
const success = <T>(ResponseData: T) => ({ ResponseCode: journey.SUCCESS, ResponseMessage: 'Success', ResponseData })

export const answers = [
  answer(journey.GetOngoingPromos, ({ Request }, context) => {
    const book = stampBook(context.world)
    const cards = ownCards(context, Request.CardNumbers)
    // One card without a redemption is enough: with two cards of which one has redeemed, the
    // promotion is still listed. Without any card, nothing is listed.
    const ongoing = book.promotions.filter(
      promotion => book.isOpen(promotion) && cards.some(card => !book.progress(card, promotion).redemption),
    )
    // A limit of 0 becomes undefined, and slice then keeps everything. A limit of 2 keeps the
    // first two.
    const promos = ongoing.slice(0, Request.MaxRecords || undefined).map(promotion => ({
      PROMO_ID: promotion.id,
      TITLE: promotion.title,
      DESCRIPTION: descriptionOf(promotion),
      PROMO_IMG_BINARY: promoPicture(promotion.sky),
      PROMO_START_DATE: promotion.start,
      PROMO_END_DATE: promotion.end,
    }))
    return { Response: success(promos) }
  }),
  answer(journey.GetClaimedPromos, ({ Request }, context) => {
    const book = stampBook(context.world)
    const cards = ownCards(context, Request.CardNumbers)
    // A promotion is listed once, also when several cards have redeemed it.
    const claimed = book.promotions.flatMap(promotion => {
      // Takes the first card that has redeemed this promotion, in the order of ownCards. The empty
      // object lets the destructuring work if there is none.
      const { card, redemption } = cards.map(card => book.progress(card, promotion)).find(({ redemption }) => redemption) ?? {}
      // Drops promotions that no card has redeemed, and tells the type checker that both values
      // exist below.
      if (!card || !redemption) return []
      return {
        Title: promotion.title,
        CardNumber: card.number,
        CompletedDate: redemption.at,
        PromoImg: promoPicture(promotion.sky),
        RedemptionCode: redemption.code,
        PromoId: Number(promotion.id),
      }
    })
    // The limit counts promotions that were claimed, since the others are already gone. Here too,
    // 0 means no limit.
    return { Response: success(claimed.slice(0, Request.MaxRecord || undefined)) }
  }),

  answer(journey.GetMilestones, ({ Request }, context) => {
    const progress = ownProgress(context, Request.CardNumber, Request.PromoID)
    // The redemption is undefined until the reward is claimed, and the button's label and
    // IS_REDEEMED both follow from that.
    const { promotion, purchases, redemption } = progress
    const milestones = {
      TITLE: promotion.title,
      DESCRIPTION: descriptionOf(promotion),
      SUB_HEADER_PROMO: 'Shop your way to 6,000 FREE Skyward Miles',
      BUTTON_LABEL: redemption ? 'Miles claimed' : 'Claim your miles',
      MIN_PURCHASE_AMOUNT: promotion.minimum.toFixed(2),
      DTI_PERMIT: `Per DTI Fair Trade Permit No. 0000${promotion.id}, Series of ${promotion.start.slice(0, 4)}.`,
      TERMS_CONDITION: termsOf(promotion),
      PROMO_BACKGROUND: promoBackground(promotion.sky),
      CIRCLE_IMAGE: circlePicture(purchases.length, promotion.stops),
      PROMO_START_DATE: promotion.start,
      PROMO_END_DATE: promotion.end,
      REDEMPTION_END_DATE: promotion.lastRedemption,
      IS_REDEEMED: redemption !== undefined,
      IS_REDEEMABLE: stampBook(context.world).isRedeemable(progress),
      NO_OF_STAMP: purchases.length,
      MAX_STAMPS: promotion.stops,
    }
    // This operation expects the code as a number, so it is set after the spread to replace the
    // text from success.
    return { Response: { ...success(milestones), ResponseCode: Number(journey.SUCCESS) } }
  }),
  answer(journey.GetStampHistoryByCardnum, ({ Cardnumber, PromoId }, context) => {
    // toReversed makes a new list. Reversing in place would turn round the stored purchases at
    // every call.
    const newestFirst = ownProgress(context, Cardnumber, PromoId).purchases.toReversed()
    return {
      History: success(
        newestFirst.map(({ amount, branch, at }) => ({ Cardnumber, TransAmount: amount, PromoId, BranchName: branch, TransDate: at })),
      ),
    }
  }),
  answer(journey.SendJourneySMS, ({ Cardnumber, PromoId, Message }, context) => {
    const progress = ownProgress(context, Cardnumber, PromoId)
    // The stored number, never the one in the request.
    const { mobile } = signedIn(context)
    // Each of these cases ends in the same empty reply as a sent message, so the app is not told
    // that no text went out.
    if (progress.isMessageSent || mobile === '' || !stampBook(context.world).isRedeemable(progress)) return {}
    // Marks the progress so that a repeated call sends no second text. This works only because
    // find hands out the stored progress and not a copy.
    progress.isMessageSent = true
    context.world.send({ kind: 'text', to: mobile, text: Message })
    return {}
  }),

  answer(journey.RedeemPromo, ({ Request }, context) => {
    // Called for its check alone; the account that it returns is not needed here.
    signedIn(context)
    const book = stampBook(context.world)
    const progress = ownProgress(context, Request.CardNumber, Request.PromoId)
    // Redeems only if the card is ready. A card that has redeemed before skips this step and gets
    // its stored code from the next line, so a repeated request does no harm.
    if (book.isRedeemable(progress)) book.redeem(progress)
    if (progress.redemption) return { Response: success({ VoucherCode: progress.redemption.code }) }
    return { Response: journey.RedeemPromoResponseRec({ ResponseCode: '102', ResponseMessage: 'This card cannot redeem the reward.' }) }
  }),
  answer(journey.GetRedemptionInfo, ({ Request }, context) => {
    // No redemption yet is not an error: the reply is then a success with an empty list.
    const { redemption } = ownProgress(context, Request.Cardnumber, Request.PromoId)
    const info = redemption && {
      RedemptionCode: redemption.code,
      BranchName: redemption.branch,
      CompanyName: 'The Orla Store',
      RedemptionDate: redemption.at,
    }
    return { Response: success(info ? [info] : []) }
  }),
]
