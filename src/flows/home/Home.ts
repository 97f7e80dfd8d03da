import { GetLocalFeaturedCoupons, GetLocalLatestOffers, GetLocalPicksForYou } from '@/cache/coupons/home'
import { COUPON_TYPES } from '@/cache/coupons/lists'
import { Func_DeleteInactiveFlashDeals } from '@/cache/perks/flashDeals'
import { Func_RefreshRedeemedPerks } from '@/cache/perks/member'
import { EventTrack, TrackLayoutScreen } from '@/core/analytics'
import { isPremiumForHome, refreshLater, UpdateLocalUserCardStorage, Vldtn_UserHasExistingLocalInfo } from '@/core/cards'
import { imagesOf } from '@/core/images'
import { memberRow } from '@/core/member'
import { isOnline } from '@/device/network'
import { exitApp } from '@/device/phone'
import { BooleanRecord } from '@/model/state'
import { handled, inBackground } from '@/runtime/errors'
import { memberGuard, memberVersion, userId } from '@/runtime/member'
import { Screen } from '@/runtime/part'
import { GetDeviceSession } from '@/session/deviceSession'
import { onStored } from '@/store/database'
import { LocalCoupons, LocalUserCards } from '@/store/tables'
import { Sync_TargettedCoupons } from '@/sync/coupons'
import { Sync_TargettedPerks } from '@/sync/perks'
import { Func_HomePnotif } from './reminders'

/** A coupon or offer in one of the short lists. */
export type ShortListItem = Awaited<ReturnType<typeof GetLocalPicksForYou>>[number]

async function readLists() {
  const [member, isPremium] = await Promise.all([memberRow(), isPremiumForHome()])
  const preference = member?.PromoPreference ?? ''
  const [LocalPicksForYou, LocalLatestOffers, LocalFeaturedCoupons] = await Promise.all([
    GetLocalPicksForYou(preference, isPremium),
    GetLocalLatestOffers(preference, isPremium),
    GetLocalFeaturedCoupons(preference, isPremium),
  ])
  const isEmpty = LocalPicksForYou.length + LocalLatestOffers.length + LocalFeaturedCoupons.length === 0
  return { isPremium, isEmpty, LocalPicksForYou, LocalLatestOffers, LocalFeaturedCoupons }
}

/** The member version for which the server steps are running, so that opening Home again does not start them twice. */
let syncingFor: number | undefined
/** The last member known to be premium. Home shows their colours at once, before the cards are read. */
let premiumMember: number | undefined

/** The dashboard of members and guests. Everything on it comes from the phone's own tables. */
export class Home extends Screen('MainFlow', 'Home', {}, { guests: true }) {
  GetLocalImages = this.query(limit => imagesOf('home', limit), { preview: 'Home banners' })
  GetUserInfoById = this.load(memberRow, { after: (): unknown => this.OnAfterFetchGetUserInfoById() })
  Lists = this.load(readLists, { preview: 'Home lists', after: (): void => this.OnAfterFetchLists() })

  IsPremium = this.Lists.value?.isPremium ?? premiumMember === userId()
  PullupPrompt = BooleanRecord()

  override OnInitialize() {
    // A premium card changes the lists, and the cards may arrive after the screen.
    this.onLeave(onStored(LocalUserCards, () => this.Lists.reload()))
  }

  override OnReady() {
    TrackLayoutScreen('HomePage')
    // On a new phone the catalogue arrives after the screen. A few targeted offers may be there before it.
    const isWaiting = () => !this.Lists.value?.LocalPicksForYou.length && !this.Lists.value?.LocalFeaturedCoupons.length
    this.onLeave(onStored(LocalCoupons, () => isWaiting() && this.Lists.reload()))
    inBackground('GetDeviceSession', GetDeviceSession)
  }

  OnAfterFetchLists() {
    this.IsPremium = this.Lists.value?.isPremium ?? false
    premiumMember = this.IsPremium ? userId() : undefined
  }

  // ---- Start-up

  /** Runs the steps in order. A step that fails does not stop the next ones. */
  async OnAfterFetchGetUserInfoById() {
    const version = memberVersion()
    const assertSameMember = memberGuard()
    const step = (name: string, action: () => Promise<unknown>) => {
      assertSameMember()
      return handled(`Home.${name}`, action)
    }
    await step('StoreLocalUserInfo', () => this.StoreLocalUserInfo())
    await step('Func_DeleteInactiveFlashDeals', Func_DeleteInactiveFlashDeals)
    await step('Func_RefreshRedeemedPerks', Func_RefreshRedeemedPerks)
    if (userId() === 0 || !isOnline() || syncingFor === version) return
    syncingFor = version
    await step('Func_HomePnotif', () => Func_HomePnotif(this.call))
    await step('Sync_TargettedCoupons', Sync_TargettedCoupons)
    await step('Sync_TargettedPerks', Sync_TargettedPerks)
    syncingFor = undefined
  }

  /** After a sign-in the phone has no cards yet. */
  async StoreLocalUserInfo() {
    const member = this.GetUserInfoById.value
    if (!member || !isOnline() || (await Vldtn_UserHasExistingLocalInfo())) return
    // On a weak line they may arrive only when the member is on another screen.
    refreshLater()
    await UpdateLocalUserCardStorage(member.Email, this.call)
  }

  OnSyncComplete() {
    return this.GetLocalImages.refresh()
  }

  // ---- Navigation

  OnClick() {
    this.open('PerksHomepage')
  }

  OnClickPicksForYou({ COUPON_MAINTYPE, COUPON_ID }: ShortListItem) {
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

  /** Only Android phones have a back key, so the server is not asked for the system. The key works without a connection. */
  async OnAndroidBack() {
    if (userId() === 0) this.open('OnboardScreen')
    else await exitApp()
  }
}
