import { GetLocalFeaturedCoupons, GetLocalLatestOffers, GetLocalPicksForYou } from '../../cache/coupons/home'
import { COUPON_TYPES } from '../../cache/coupons/lists'
import { Func_DeleteInactiveFlashDeals } from '../../cache/perks/flashDeals'
import { Func_RefreshRedeemedPerks } from '../../cache/perks/member'
import { EventTrack, TrackLayoutScreen } from '../../core/analytics'
import { isPremiumForHome, UpdateLocalUserCardStorage, Vldtn_UserHasExistingLocalInfo } from '../../core/cards'
import { imagesOf } from '../../core/images'
import { isOnline } from '../../device/network'
import { exitApp } from '../../device/phone'
import { BooleanRecord } from '../../model/state'
import { handled } from '../../runtime/errors'
import { memberTurn, onlyForThisMember, userId } from '../../runtime/member'
import { Screen } from '../../runtime/part'
import { onStored } from '../../store/database'
import { LocalAppTutorial, LocalCoupons, LocalUserInfo } from '../../store/tables'
import { Sync_TargettedCoupons } from '../../sync/coupons'
import { Sync_TargettedPerks } from '../../sync/perks'
import { Func_HomePnotif } from './reminders'

/** A coupon or offer in one of the short lists. */
export type Short = Awaited<ReturnType<typeof GetLocalPicksForYou>>[number]

/** For whom the server is being asked: opening Home again meanwhile asks nothing twice. */
let startingFor: number | undefined

/** Home wears its premium dress from the first moment, not only once the cards are read. */
let wasPremium = false

/** Where members and guests land. All that it shows comes from the phone's own tables. */
export class Home extends Screen('MainFlow', 'Home') {
  GetLocalImages = this.query(limit => imagesOf('home', limit), { limit: 50 })
  GetLocalAppTutorials = this.query(limit => LocalAppTutorial.rows({ where: { Description: 'HOME' }, limit }), {
    limit: 50,
    after: (): unknown => this.OnAfterFetchGetLocalAppTut(),
  })
  GetUserInfoById = this.query(limit => LocalUserInfo.rows({ where: { Id: userId() }, limit }), {
    limit: 50,
    after: (): unknown => this.OnAfterFetchGetUserInfoById(),
  })

  LocalPicksForYou: readonly Short[] = []
  LocalLatestOffers: readonly Short[] = []
  LocalFeaturedCoupons: readonly Short[] = []
  /** Until the lists have been read. */
  ShowLoading = true
  IsPremium = wasPremium

  DisplayTutorial = false
  StepCounter = 0
  PullupPrompt = BooleanRecord()

  override OnReady() {
    TrackLayoutScreen('HomePage')
    // A new phone fills as soon as the catalogue is there; its pictures may take minutes more. A few coupons for the
    // member's own cards may be here already, among the offers.
    const isWaiting = () => !this.ShowLoading && this.LocalPicksForYou.length + this.LocalFeaturedCoupons.length === 0
    const fill = () =>
      handled(
        'Home.GetLocalLists',
        () => this.GetLocalLists(),
        () => undefined,
      )
    this.whileHere(onStored(LocalCoupons, () => isWaiting() && fill()))
  }

  // ---- Starting up

  /** One thing after the other: what the phone has comes first, and a step that fails holds up none. */
  async OnAfterFetchGetUserInfoById() {
    const turn = memberTurn()
    const stopForOthers = onlyForThisMember()
    const step = (name: string, action: () => Promise<unknown>) => {
      stopForOthers()
      return handled<unknown>(`Home.${name}`, action, () => undefined)
    }
    await step('GetLocalLists', () => this.GetLocalLists())
    this.ShowLoading = false
    await step('StoreLocalUserInfo', () => this.StoreLocalUserInfo())
    await step('Func_DeleteInactiveFlashDeals', Func_DeleteInactiveFlashDeals)
    await step('Func_RefreshRedeemedPerks', Func_RefreshRedeemedPerks)
    if (userId() === 0 || !isOnline() || startingFor === turn) return
    startingFor = turn
    await step('Func_HomePnotif', () => Func_HomePnotif(this.call))
    await step('Sync_TargettedCoupons', Sync_TargettedCoupons)
    await step('Sync_TargettedPerks', Sync_TargettedPerks)
    startingFor = undefined
  }

  async GetLocalLists() {
    const preference = this.GetUserInfoById.value[0]?.PromoPreference ?? ''
    const lists = [GetLocalPicksForYou, GetLocalLatestOffers, GetLocalFeaturedCoupons].map(read => read(preference))
    const [premium, picks = [], offers = [], coupons = []] = await Promise.all([isPremiumForHome(), ...lists])
    this.IsPremium = premium
    wasPremium = premium
    this.LocalPicksForYou = picks
    this.LocalLatestOffers = offers
    this.LocalFeaturedCoupons = coupons
  }

  /** After a sign-in the phone has none of the member's cards yet; a premium one changes what Home offers. */
  async StoreLocalUserInfo() {
    const [member] = this.GetUserInfoById.value
    if (!member || !isOnline() || (await Vldtn_UserHasExistingLocalInfo())) return
    await UpdateLocalUserCardStorage(member.Email, this.call)
    await this.GetLocalLists()
  }

  /** What somebody may be looking at stays as it is. */
  async OnSyncComplete() {
    if (this.GetLocalImages.value.length === 0) await this.GetLocalImages.refresh()
  }

  get isEmpty(): boolean {
    return [this.LocalPicksForYou, this.LocalLatestOffers, this.LocalFeaturedCoupons].every(list => list.length === 0)
  }

  // ---- The tutorial, once on each phone

  OnAfterFetchGetLocalAppTut() {
    if (this.GetLocalAppTutorials.value.length > 0) return
    this.DisplayTutorial = true
    this.StepCounter = 1
  }

  ShowStep(StepNumber: number) {
    this.StepCounter = StepNumber
  }

  async EndTutorial() {
    this.DisplayTutorial = false
    await LocalAppTutorial.Create({ Description: 'HOME' })
  }

  // ---- Ways on

  OnClick() {
    this.open('PerksHomepage')
  }

  OnClickPicksForYou({ COUPON_MAINTYPE, COUPON_ID }: Short) {
    EventTrack('HomePage', 'OnTap Picks For You Content')
    if (COUPON_TYPES.includes(COUPON_MAINTYPE)) this.RedirectToCoupons(COUPON_ID)
    else this.RedirectToOffers(COUPON_ID)
  }

  RedirectToCoupons(CouponId: string) {
    EventTrack('HomePage', 'OnTap Latest Coupons Content')
    this.open('Coupons', { Param_CouponId: Number(CouponId) })
  }

  RedirectToOffers(OfferId: string) {
    EventTrack('HomePage', 'OnTap Latest Offers Content')
    this.open('Offers', { Param_CouponId: Number(OfferId) })
  }

  OnClickTAVOJourney() {
    EventTrack('HomePage', 'OnTap TAVO Journey Banner')
    this.open('StampsList')
  }

  ShowPullupPrompt() {
    this.PullupPrompt = { Display: true }
  }

  ClosePullupPrompt() {
    this.PullupPrompt = { Display: false }
  }

  /** Only Android phones have such a key. */
  async OnAndroidBack() {
    if (userId() === 0) this.open('OnboardScreen')
    else await exitApp()
  }
}
