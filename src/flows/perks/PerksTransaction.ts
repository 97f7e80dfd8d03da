import type { Perk } from '@/cache/perks/details'
import { perkDetails } from '@/cache/perks/details'
import { Func_CheckingPerkSubStatus } from '@/cache/perks/flashDeals'
import { Func_HasAlreadyRedeemed, perksMember } from '@/cache/perks/member'
import { findMerchantCode } from '@/cache/perks/merchantCodes'
import { type OpenPurchaseRec, openPurchase, openPurchases } from '@/cache/perks/openPurchases'
import { cardDate } from '@/core/cardFormat'
import { NO_CARD_YET } from '@/core/cards'
import { readFigure, showFigure } from '@/core/figures'
import { problemOf } from '@/core/lostAnswer'
import { SHOWN_FOR } from '@/core/openChanges'
import { hasPassed, trueNow } from '@/core/time'
import { isOnline } from '@/device/network'
import { longInteger, NULL_DATE_TIME } from '@/model/fields'
import type { LocalUserCardsRec } from '@/model/local'
import { TextDateIntegerIntegerRecord } from '@/model/perks'
import { oneLine } from '@/model/texts'
import { secondsBetween } from '@/runtime/clock'
import { errorMessage, handled, inBackground } from '@/runtime/errors'
import { isBusy } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { after } from '@/runtime/timers'
import { LocalLastLoggedInCards, LocalPerksMerchantCodes, LocalPerksTransactions } from '@/store/tables'
import { cardsForPerk } from '@/ui/cards/PerksCardList'
import { GuestPrompt } from './GuestPrompt'
import { type Purchase, redeemFlashDeal, redeemPerk } from './redeem'
import { alreadyRedeemed, FLASH_DEAL_OFFLINE, UNCONFIRMED } from './texts'

/** "Done" appears where REDEEM was. It waits this long, or a double tap would close the receipt. */
const DONE_DELAY = 1000

/** The perk and the last member's cards. `firstCard` is the one that the picker starts with. */
async function readForm(PerkID: number) {
  const [perk, cards] = await Promise.all([perkDetails(PerkID), LocalLastLoggedInCards.rows()])
  const [firstCard = cards[0]] = await cardsForPerk(perk?.IS_PRESTIGE ?? false)
  return perk && { perk, cards, firstCard }
}

/** What has become of a redemption since its receipt was shown. The server may refuse it after all when the queue is sent. */
async function readProgress(PerkID: number) {
  const USER_ID = await perksMember()
  const [queued, isWithdrawn] = await Promise.all([
    LocalPerksTransactions.count({ PERKS_ID: PerkID, USER_ID }),
    openPurchases.isKept(PerkID, USER_ID).then(isKept => !isKept),
  ])
  return { isQueued: queued > 0, isWithdrawn }
}

/** Redeems a perk at the till, with a card, the merchant's code and the amount of the purchase. */
export class PerksTransaction extends Screen(
  'Perks',
  'PerksTransaction',
  { PerkID: longInteger() },
  { guests: true, linkInputs: ['PerkID'] },
) {
  Form = this.load(() => readForm(this.PerkID), { follows: [LocalLastLoggedInCards], after: (): unknown => this.AfterFetchLocalPerk() })
  Progress = this.load(() => readProgress(this.PerkID), { follows: [LocalPerksTransactions] })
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
  /** When the perk was redeemed, while its receipt is shown. */
  private redeemedAt = ''
  /** The row of the merchant code that was entered. */
  private codeId = ''

  get TotalAmountVar(): number {
    return readFigure(this.TempTotalAmountVar)
  }

  /** What the receipt shows. The form comes back if the server refuses a queued redemption. */
  get Redeemed() {
    const { isQueued = false, isWithdrawn = false } = this.Progress.value ?? {}
    return this.IsFirstRedeemed && !isWithdrawn ? { DATE_REDEEMED: this.redeemedAt, isQueued } : undefined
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
    if (open?.isMade) return this.showReceipt(open)
    // Later, the member is at another till, and enters another purchase.
    if (open && !hasPassed(open.time, SHOWN_FOR)) return this.showUnconfirmed(open)
    if (firstCard) this.AfterFetchLocalUserCard(firstCard, cards.length)
    this.OnNetworkChanged()
    if (!perk.isFlashDeal || !isOnline()) return
    const { SubStatus } = await Func_CheckingPerkSubStatus(this.PerkID)
    this.PerkStatus ||= SubStatus
  }

  /** The flash deal that waits for its answer. The member sends it again as it was. */
  private async showUnconfirmed(open: OpenPurchaseRec) {
    await this.fillIn(open)
    this.isUnconfirmed = true
  }

  private async fillIn(open: OpenPurchaseRec) {
    const [card, code] = await Promise.all([
      LocalLastLoggedInCards.first({ where: { CardNumber: open.CARD_NUMBER } }),
      LocalPerksMerchantCodes.Get(open.codeId),
    ])
    this.OnChangePerkCardList(open.CARD_NUMBER, Number(card?.CardType), open.CARD_EXPIRATION, open.CARD_STATUS)
    this.TempTotalAmountVar = showFigure(open.TRANSACTION_AMOUNT)
    this.MerchantCodeVar = code?.MERCHANT_CODE ?? ''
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
    // Keyboards add a blank behind a suggested word.
    this.MerchantCodeVar = oneLine(this.MerchantCodeVar)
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
    this.isUnconfirmed = false
    if (sent.outcome !== 'made') {
      this.PerkStatus = sent.SubStatus ?? this.PerkStatus
      if (sent.open) await this.showUnconfirmed(sent.open)
      const problem = problemOf(sent, UNCONFIRMED)
      return this.hasLeft() ? this.reportOutcome('error', problem) : this.popup.notice(problem)
    }
    if (this.hasLeft()) return this.reportOutcome('success', `You have redeemed “${perk.HEADLINE}”. Open it to show the receipt.`)
    await this.showReceipt(sent.open)
  }

  /** It goes after a while, because it must not serve as proof for a second purchase. */
  private async showReceipt(open: OpenPurchaseRec & { shownAt?: string }) {
    await Promise.all([this.fillIn(open), this.Progress.refresh()])
    this.redeemedAt = open.time
    this.IsFirstRedeemed = true
    this.isDoneEnabled = false
    inBackground('PerksTransaction.ShowReceipt', async () => openPurchases.markShown(this.PerkID, await perksMember()))
    this.onLeave(after(DONE_DELAY, () => this.enableDone()))
    const shownBefore = open.shownAt && open.shownAt !== NULL_DATE_TIME ? secondsBetween(open.shownAt, trueNow()) : 0
    this.onLeave(after((SHOWN_FOR - shownBefore) * 1000, () => void this.RefreshScreen(), 'PerksTransaction'))
  }

  private enableDone() {
    this.isDoneEnabled = true
  }

  /** It takes the form's place in the history, so that going back does not lead to an empty form. */
  async RefreshScreen() {
    if (this.Redeemed) await this.open('PerksDetails', { PerkID: this.PerkID }, { insteadOf: ['PerksDetails', 'PerksTransaction'] })
  }
}
