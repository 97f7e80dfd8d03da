import type { Perk } from '@/cache/perks/details'
import { perkDetails } from '@/cache/perks/details'
import { Func_CheckingPerkSubStatus } from '@/cache/perks/flashDeals'
import { Func_HasAlreadyRedeemed, perksMember } from '@/cache/perks/member'
import { findMerchantCode } from '@/cache/perks/merchantCodes'
import { cardDate } from '@/core/cardFormat'
import { NO_CARD_YET } from '@/core/cards'
import { readFigure, showFigure } from '@/core/figures'
import { isOnline } from '@/device/network'
import { longInteger } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { TextDateIntegerIntegerRecord } from '@/model/perks'
import { errorMessage, handled, inBackground } from '@/runtime/errors'
import { isBusy } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { after } from '@/runtime/timers'
import { LocalLastLoggedInCards, LocalPerksMerchantCodes, LocalPerksTransactions, LocalPerksUserRedemptions } from '@/store/tables'
import { cardsForPerk } from '@/ui/cards/PerksCardList'
import { GuestPrompt } from './GuestPrompt'
import type { OpenPurchaseRec, Purchase } from './redeem'
import { endPurchase, openPurchase, redeemFlashDeal, redeemPerk } from './redeem'
import { alreadyRedeemed, FLASH_DEAL_OFFLINE, UNCONFIRMED } from './texts'

/** How long the redeemed state stays, in milliseconds. It must not serve as proof for a second purchase. */
const REDEEMED_FOR = 300_000
/** "Done" appears where REDEEM was. It waits this long, or a double tap would close the receipt for good. */
const DONE_DELAY = 1000

/** The perk and the last member's cards. `firstCard` is the one that the picker starts with. */
async function readForm(PerkID: number) {
  const [perk, cards] = await Promise.all([perkDetails(PerkID), LocalLastLoggedInCards.rows()])
  const [firstCard = cards[0]] = await cardsForPerk(perk?.IS_PRESTIGE ?? false)
  return perk && { perk, cards, firstCard }
}

/** The member's redemption of today, and whether it still waits to be sent. */
async function readRedemption(PERKS_ID: number) {
  const where = { PERKS_ID, USER_ID: await perksMember() }
  const [mark, queued] = await Promise.all([LocalPerksUserRedemptions.first({ where }), LocalPerksTransactions.count(where)])
  return mark && { DATE_REDEEMED: mark.DATE_REDEEMED, isQueued: queued > 0 }
}

/** Redeems a perk at the till, with a card, the merchant's code and the amount of the purchase. */
export class PerksTransaction extends Screen(
  'Perks',
  'PerksTransaction',
  { PerkID: longInteger() },
  { guests: true, linkInputs: ['PerkID'] },
) {
  Form = this.load(() => readForm(this.PerkID), { follows: [LocalLastLoggedInCards], after: (): unknown => this.AfterFetchLocalPerk() })
  Redemption = this.load(() => readRedemption(this.PerkID), { follows: [LocalPerksTransactions] })
  Guest = new GuestPrompt(this)

  CardDetails = TextDateIntegerIntegerRecord()
  MerchantCodeVar = ''
  TempTotalAmountVar = ''
  /** Empty fields are marked from the first submit on. */
  isSubmitted = false
  /** Of a flash deal: 0 available or not known, 2 sold out, 3 timed out. */
  PerkStatus = 0
  IsFirstRedeemed = false
  isDoneEnabled = false
  /** A flash deal was sent without an answer. */
  isUnconfirmed = false
  /** A flash deal that the server has accepted. That holds also if the phone had no room for the perk's mark. */
  private accepted: Awaited<ReturnType<typeof readRedemption>>
  /** The row of the merchant code that was entered. */
  private codeId = ''

  get TotalAmountVar(): number {
    return readFigure(this.TempTotalAmountVar)
  }

  /** What the receipt shows. The form comes back if the server refuses a queued redemption. */
  get Redeemed() {
    return this.IsFirstRedeemed ? (this.Redemption.value ?? this.accepted) : undefined
  }

  override async OnInitialize() {
    if (this.PerkID === 0) await this.open('PerksHomepage')
  }

  async AfterFetchLocalPerk() {
    if (!this.Form.value) return
    const { perk, cards, firstCard } = this.Form.value
    const chosen = cards.find(({ CardNumber }) => CardNumber === this.CardDetails.CardNumber)
    // The stored cards have changed since the form was opened.
    if (chosen) return this.takeCard(chosen)
    const open = await openPurchase(this.PerkID)
    if (open && (await this.continuePurchase(open, perk))) return
    if (firstCard) this.AfterFetchLocalUserCard(firstCard, cards.length)
    this.OnNetworkChanged()
    if (!perk.isFlashDeal || !isOnline()) return
    const { SubStatus } = await Func_CheckingPerkSubStatus(this.PerkID)
    this.PerkStatus ||= SubStatus
  }

  /** Shows the receipt of an earlier visit, or the flash deal that waits for its answer. Returns false if there is neither. */
  private async continuePurchase(open: OpenPurchaseRec, { isFlashDeal }: Perk): Promise<boolean> {
    const [card, code] = await Promise.all([
      LocalLastLoggedInCards.first({ where: { CardNumber: open.CARD_NUMBER } }),
      LocalPerksMerchantCodes.Get(open.codeId),
      this.Redemption.refresh(),
    ])
    const isMade = this.Redemption.value !== undefined
    if (!isMade && !(isFlashDeal && code)) return false
    this.OnChangePerkCardList(open.CARD_NUMBER, Number(card?.CardType), open.CARD_EXPIRATION, open.CARD_STATUS)
    this.TempTotalAmountVar = showFigure(open.TRANSACTION_AMOUNT)
    this.MerchantCodeVar = code?.MERCHANT_CODE ?? ''
    this.isUnconfirmed = !isMade
    if (isMade) this.showReceipt()
    return true
  }

  private takeCard({ CardNumber, CardType, CardExpiry, CardStatus }: LocalUserCardsRec) {
    this.OnChangePerkCardList(CardNumber, Number(CardType), cardDate(CardExpiry), Number(CardStatus))
  }

  private AfterFetchLocalUserCard(card: LocalUserCardsRec, cardCount: number) {
    this.takeCard(card)
    const state = { 2: 'expired.', 3: 'blocked.' }[this.CardDetails.CardStatus]
    if (state) this.popup.notice(`Card is ${state}`, cardCount > 1 ? undefined : () => this.back())
  }

  /** The member stays if there is a result to show at the till, or a try to repeat. */
  OnNetworkChanged() {
    if (isOnline() || !this.Form.value?.perk.isFlashDeal || this.IsFirstRedeemed || this.isUnconfirmed || isBusy()) return
    // The line may have been lost for a moment only, and the form is filled in.
    this.popup.notice(FLASH_DEAL_OFFLINE, () => (isOnline() ? undefined : this.back()))
  }

  OnChangePerkCardList(CardNumber: string, CardType: number, CardExpiry: string, CardStatus: number) {
    this.CardDetails = { CardNumber, CardType, CardExpiry, CardStatus }
  }

  SaveOnClick() {
    const explain = (error: Error) => this.reportOutcome('error', errorMessage(error))
    return this.busy(() => handled('PerksTransaction.SaveOnClick', () => this.checkAndRedeem(), explain), { outlivesScreen: true })
  }

  private async checkAndRedeem() {
    const form = this.Form.value
    if (!form || this.Redeemed) return
    if (form.cards.length === 0) return userId() === 0 ? this.Guest.show() : this.popup.notice(NO_CARD_YET)
    this.isSubmitted = true
    const problem = await this.findProblem(form.perk)
    if (problem) return this.popup.notice(problem)
    await this.redeem(form.perk)
  }

  /** The first reason that the phone knows against the redemption. */
  private async findProblem(perk: Perk): Promise<string | undefined> {
    const { CardStatus, CardType } = this.CardDetails
    if (this.MerchantCodeVar === '' || this.TempTotalAmountVar === '') return 'Please fill up the required fields.'
    if (CardStatus !== 1) return `Card is ${CardStatus === 2 ? 'Expired' : 'Blocked'}`
    if (perk.IS_PRESTIGE && CardType !== 2) return 'This is exclusive for prestige only.'
    if (this.TotalAmountVar < perk.TRANSACTION_AMOUNT) return 'Invalid amount.'
    const code = await findMerchantCode(this.PerkID, this.MerchantCodeVar)
    if (!code) return 'Invalid code.'
    this.codeId = code.ID
    if (await Func_HasAlreadyRedeemed(this.PerkID, await perksMember())) return alreadyRedeemed(perk.isFlashDeal)
  }

  private async redeem(perk: Perk) {
    const purchase: Purchase = {
      PERKS_ID: this.PerkID,
      MERCHANT_CODE: this.MerchantCodeVar,
      TRANSACTION_AMOUNT: this.TotalAmountVar,
      CARD_NUMBER: this.CardDetails.CardNumber,
      CARD_STATUS: this.CardDetails.CardStatus,
      CARD_EXPIRATION: this.CardDetails.CardExpiry,
    }
    const sent = await (perk.isFlashDeal
      ? redeemFlashDeal(this.call, purchase, this.codeId)
      : redeemPerk(this.call, perk, purchase, this.codeId))
    this.isUnconfirmed = sent.outcome === 'unknown'
    if (this.isUnconfirmed) return this.reportOutcome('error', UNCONFIRMED)
    if (sent.outcome === 'refused') {
      this.PerkStatus = sent.SubStatus ?? this.PerkStatus
      if (sent.error) throw sent.error
      return this.hasLeft() ? this.reportOutcome('error', sent.reason) : this.popup.notice(sent.reason)
    }
    if (this.hasLeft()) return this.reportOutcome('success', `You have redeemed “${perk.HEADLINE}”. Open it to show the receipt.`)
    const open = perk.isFlashDeal && (await openPurchase(this.PerkID))
    this.accepted = open ? { DATE_REDEEMED: open.time, isQueued: false } : undefined
    await this.Redemption.refresh()
    this.showReceipt()
  }

  private showReceipt() {
    this.IsFirstRedeemed = true
    this.isDoneEnabled = false
    inBackground('PerksTransaction.ShowReceipt', () => endPurchase(this.PerkID))
    this.onLeave(after(DONE_DELAY, () => this.enableDone()))
    this.onLeave(after(REDEEMED_FOR, () => void this.RefreshScreen(), 'PerksTransaction'))
  }

  private enableDone() {
    this.isDoneEnabled = true
  }

  /** It takes the form's place in the history, so that going back does not lead to an empty form. */
  async RefreshScreen() {
    if (this.Redeemed) await this.open('PerksDetails', { PerkID: this.PerkID }, { insteadOf: ['PerksDetails', 'PerksTransaction'] })
  }
}
