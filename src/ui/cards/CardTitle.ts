/*
 * Keeps one current card for the header and tells the host about it through events. The member
 * query and the card query both lead to `showPrimaryCard`, which fills an empty header. Later
 * readings go through `updateCard`, which reports changed values or replaces a card that is gone.
 * Picking a card also stores it as the primary one, and a removal leads to a security question or
 * a code.
 */
import { memberCards, primaryCard } from '@/core/cards'
import { BY_QUESTION, memberRow, updateMember } from '@/core/member'
import { boolean, date, email, text } from '@/model/fields'
import { LocalUserCardsRec, LocalUserInfoRec } from '@/model/local'
import { CommunicationError, handled, OFFLINE } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Block } from '@/runtime/part'
import { LocalUserCards, LocalUserInfo } from '@/store/tables'
import { PendingRec } from '@/ui/verify/pending'
import { askQuestion, drawQuestion, hasQuestion, REMOVAL_CODE_REFUSED, verifyByCode } from '@/ui/verify/start'
import { cardValues } from './card'

/**
 * `cardValues` supplies the first eight values, and the date at the end is `MemberSince`.
 */
const CARD_VALUES = [text(), text(), text(), text(), text(), text(), email(), text(), date()] as const

/** The card header of a screen. The member can choose another card, add one, or start removing one. */
export class CardTitle extends Block(
  'Common',
  'CardTitle',
  { AddCardVisibility: boolean(true), ActionBttnVisibility: boolean(true), RemoveBttnVisiblity: boolean(true) },
  {
    OnGetUserInfoEvent: [LocalUserInfoRec],
    OnGetUserCardEvent: CARD_VALUES,
    OnChangeCardItemEvent: CARD_VALUES,
    OnRemoveCardEvent: [text(), text(), email()],
  },
) {
  ShowCardList = false
  Card: LocalUserCardsRec | undefined = undefined
  GetUserInfo = this.query(limit => LocalUserInfo.rows({ where: { Id: userId() }, limit }), {
    limit: 1,
    after: () => this.OnAfterFetchGetUserInfo(),
  })
  GetUserCardsByCurrentUserId = this.query(memberCards, { follows: [LocalUserCards], after: (): unknown => this.updateCard() })

  async OnAfterFetchGetUserInfo(): Promise<void> {
    const [member] = this.GetUserInfo.value
    if (member) await this.OnGetUserInfoEvent(member)
    await this.showPrimaryCard()
  }

  private async showPrimaryCard(): Promise<void> {
    const card = await primaryCard()
    // Checked after the await, because both queries can be waiting here at once. Nothing is
    // awaited between this check and the assignment, so only the first one raises the event.
    if (this.Card || !card) return
    this.Card = card
    await this.OnGetUserCardEvent(...cardValues(card), card.MemberSince)
  }

  /** The stored cards have changed: the header's card may have other values, or may be gone. */
  private async updateCard(): Promise<void> {
    const stored = this.GetUserCardsByCurrentUserId.value.find(({ Id }) => Id === this.Card?.Id)
    if (this.Card && stored) {
      // Opening or closing the list also reads the cards again, and equal values must not raise a
      // change event.
      if (JSON.stringify(stored) === JSON.stringify(this.Card)) return
      this.Card = stored
      return this.OnChangeCardItemEvent(...cardValues(stored), stored.MemberSince)
    }
    // Must be cleared first, since `showPrimaryCard` does nothing while a card is set.
    this.Card = undefined
    await this.showPrimaryCard()
  }

  OnClickToggleInfoButton() {
    this.ShowCardList = !this.ShowCardList
    return this.GetUserCardsByCurrentUserId.refresh()
  }

  /** The chosen card becomes the primary card, which other screens start with. */
  async OnClickCardItem(card: LocalUserCardsRec) {
    // Set before the awaits, so that an `updateCard` running meanwhile looks for the new card.
    this.Card = card
    this.ShowCardList = false
    await this.UpdateLocalUserInfo(card.CardNumber)
    await this.OnChangeCardItemEvent(...cardValues(card), card.MemberSince)
  }

  protected async UpdateLocalUserInfo(PrimaryCard: string): Promise<void> {
    await updateMember({ PrimaryCard })
  }

  OnClickAddCardButtom() {
    return this.open('AddCard')
  }

  async OnClickRemoveButton(card: LocalUserCardsRec) {
    await this.busy(() =>
      handled(
        `${(this.constructor as typeof CardTitle).part}.OnClickRemoveButton`,
        () => this.startRemoval(card),
        error => {
          // Only a communication error becomes the offline message. Others are thrown on.
          if (!(error instanceof CommunicationError)) throw error
          this.feedback('error', OFFLINE)
        },
      ),
    )
  }

  /** Starts the verification that the member prefers. */
  private async startRemoval({ CardNumber, Email }: LocalUserCardsRec): Promise<void> {
    const { SecPreference, MobileNo: MobileNumber } = (await memberRow()) ?? LocalUserInfoRec()
    const shown = this.Card ?? LocalUserCardsRec()
    const removal = PendingRec({ ReqType: 'UC', CardNumber, CardName: shown.NameOnCard, Email, MobileNumber })
    if (SecPreference === '0' || SecPreference === BY_QUESTION) {
      const drawn = await drawQuestion(this.call, removal)
      // If no question could be drawn, control falls through to the code, as for the other
      // preferences.
      if (hasQuestion(drawn)) {
        await this.OnRemoveCardEvent(shown.CardNumber, shown.CardType, Email)
        return askQuestion(this, removal, drawn)
      }
    }
    // The code is requested with the card in the header, even if another card is being removed.
    return verifyByCode(this, removal, { request: { cardnum: shown.CardNumber }, refusal: REMOVAL_CODE_REFUSED })
  }
}
