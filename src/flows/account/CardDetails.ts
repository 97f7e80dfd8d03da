import { TrackLayoutScreen } from '@/core/analytics'
import { NO_CARD_YET, UpdateLocalUserCardStorage } from '@/core/cards'
import { signedInMember } from '@/core/loginEmail'
import { BY_QUESTION } from '@/core/member'
import { Boolean2Record, TextTextTextTextTextTextTextTextDateDateEmailRecord } from '@/model/account'
import { boolean, NULL_DATE, NULL_DATE_TIME, secret, text } from '@/model/fields'
import { LocalUserInfoRec } from '@/model/local'
import { DeleteUser, GetServerDate, GetTotalSpending } from '@/model/operations/account'
import { dayOf } from '@/runtime/clock'
import { errorMessage, handled, inBackground } from '@/runtime/errors'
import { userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { LocalUserCards } from '@/store/tables'
import { openVirtualCard } from '@/ui/shell/menus/virtualCard'
import { signOut } from '@/ui/verify/pending'
import { startVerification } from '@/ui/verify/start'
import { tierStatus } from './cardTexts'
import { hasNoCardLeft, removeOnServer, sendRemovalMail, UpdateLocalUserCards } from './removal'

/** The account page. The card and its figures come from the phone; only the premium status needs the server. */
export class CardDetails extends Screen(
  'AccountPage',
  'CardDetails',
  {
    ShowModulePopup: boolean(),
    ModuleName: text(), // removecard: the last question before a removal; addcard: the notice of a new card
    CardNumberParam: secret(), // the card that the popup is about
  },
  { resultInputs: ['ShowModulePopup', 'ModuleName', 'CardNumberParam'] },
) {
  GetSelectedCard = this.load(() => LocalUserCards.first({ where: { CardNumber: this.CardNumberParam } }))
  GetLocalUserCardCount = this.load(() => LocalUserCards.count(), {
    follows: [LocalUserCards],
    after: (): unknown => this.OnAfterFetchGetLocalUserCardCount(),
  })
  GetServerDate = this.load(() => handled('CardDetails.GetServerDate', () => this.call(GetServerDate, {})))

  CurrentCardDetail = TextTextTextTextTextTextTextTextDateDateEmailRecord()
  UserInfo = LocalUserInfoRec()
  isFetchingData = Boolean2Record()
  /** Why the spending could not be fetched. */
  SpendingProblem = ''
  /** The last card was removed. The member can only sign out now. */
  DeactivateAccount = false
  /** Which of the two tutorial texts fits. With 0, no tutorial is shown. */
  StepTutorial = 0

  override OnInitialize() {
    inBackground('CardDetails.RefreshCards', () => this.refreshCards())
  }

  override OnReady() {
    TrackLayoutScreen('Account Page')
  }

  // ---- The card that is shown

  get IsPremium() {
    return this.CurrentCardDetail.CardType === '2'
  }

  get Status() {
    return tierStatus(this.CurrentCardDetail, this.GetServerDate.value?.DateTime ?? NULL_DATE_TIME)
  }

  GetUserInfoHandler(UserInfoParam: LocalUserInfoRec) {
    this.UserInfo = UserInfoParam
  }

  SetCardDetail(
    Cardnumber: string,
    CardType: string,
    CardExpiry: string,
    Earned: string,
    TotalSpending: string,
    Balance: string,
    Email: string,
    NameOnCard: string,
    MemberSince: string,
  ) {
    const card = { Cardnumber, CardType, CardExpiry, Earned, TotalSpending, Balance, Email, NameOnCard, MemberSince }
    this.CurrentCardDetail = TextTextTextTextTextTextTextTextDateDateEmailRecord(card)
    return this.FetchSpending()
  }

  async FetchSpending() {
    const card = this.CurrentCardDetail
    const isStillShown = () => this.CurrentCardDetail === card
    this.isFetchingData = { ForTotalSpending: true }
    this.SpendingProblem = ''
    const spending = await handled(
      'CardDetails.SetCardDetail',
      () => this.call(GetTotalSpending, { CardNumber: card.Cardnumber }),
      error => {
        if (isStillShown()) this.SpendingProblem = errorMessage(error)
        return undefined
      },
    )
    if (!isStillShown()) return
    this.isFetchingData = { ForTotalSpending: false }
    if (!spending) return
    const SpendingRefreshDate = spending.RefreshDate === NULL_DATE ? dayOf() : spending.RefreshDate
    this.CurrentCardDetail = { ...card, PointsSpending: String(spending.TotalAmount), SpendingRefreshDate }
  }

  async RetryStatus() {
    await Promise.all([this.GetServerDate.refresh(), this.FetchSpending(), handled('CardDetails.RefreshCards', () => this.refreshCards())])
  }

  /** Points also change at the till, and by the transfers of others. The stored cards are shown meanwhile. */
  private async refreshCards() {
    const { Email } = await signedInMember()
    await UpdateLocalUserCardStorage(Email)
  }

  VirtualCard() {
    return openVirtualCard(this)
  }

  OnAfterFetchGetLocalUserCardCount() {
    if (!this.DeactivateAccount && !this.ShowModulePopup) this.StepTutorial = this.IsLastCard ? 1 : 2
  }

  // ---- Removing a card

  get IsLastCard() {
    return (this.GetLocalUserCardCount.value ?? 0) <= 1
  }

  async DeactivateAccountHandler() {
    const { Cardnumber: CardNumber, NameOnCard: CardName } = this.CurrentCardDetail
    if (CardNumber === '') return this.feedback('info', NO_CARD_YET)
    const by = [BY_QUESTION, '0', ''].includes(this.UserInfo.SecPreference) ? 'question' : 'code'
    await this.busy(() =>
      handled(
        'CardDetails.DeactivateAccountHandler',
        () => startVerification(this, { ReqType: 'UC', CardNumber, CardName }, by),
        error => this.feedback('error', errorMessage(error)),
      ),
    )
  }

  CloseModulePopup() {
    this.ShowModulePopup = false
  }

  RemoveCard() {
    return this.busy(() => this.removeSelectedCard(), { outlivesScreen: true })
  }

  private async removeSelectedCard() {
    const card = this.GetSelectedCard.value
    if (!card) return
    // Read before the removal, because the cards on the phone may be updated meanwhile.
    const wasLastCard = this.IsLastCard
    // The verification is used up now, so the popup closes whatever the server answers.
    const problem = await handled('CardDetails.RemoveCard', () => removeOnServer(this.call, card), errorMessage)
    this.CloseModulePopup()
    if (problem) return this.reportOutcome('error', problem)
    this.DeactivateAccount = wasLastCard && (await hasNoCardLeft(card))
    this.popup.leavesBackKey = this.DeactivateAccount
    await UpdateLocalUserCards(card)
    await sendRemovalMail(this.call, card, this.DeactivateAccount)
    this.reportOutcome('success', 'Card is successfully removed from this account.', () => this.CloseScreenPopup())
    if (this.hasLeft()) return this.CloseScreenPopup()
    // Otherwise the header has shown the next card already.
    if (this.DeactivateAccount) this.CurrentCardDetail = TextTextTextTextTextTextTextTextDateDateEmailRecord()
    await Promise.all([this.GetSelectedCard.refresh(), this.GetLocalUserCardCount.refresh()])
  }

  async CloseScreenPopup() {
    if (this.DeactivateAccount) await signOut()
  }

  async OnAndroidBack() {
    if (!this.DeactivateAccount) return this.open('Home')
    await this.busy(async () => {
      await this.call(DeleteUser, { Id: userId() })
      await signOut()
    })
  }
}
