import { hasCouponCatalogue } from '@/cache/coupons/catalogue'
import { COUPON_TYPES, countOf } from '@/cache/coupons/lists'
import { isPremium } from '@/core/cards'
import { GetCurrentLocation } from '@/core/location'
import { memberRow } from '@/core/member'
import { OneSignal_RegisterDevice } from '@/core/push'
import { LocalPNotifHomeRec, LocalSitePropertiesRec } from '@/model/local'
import { GET_NEAR_COUPON_IDS, GetNearestBranchName, GetNearMallBrnchId } from '@/model/operations/catalogue'
import { Func_GetSiteProperties, SendPushNotificationToUserId } from '@/model/operations/home'
import { PushNotificationDeeplinkRec } from '@/model/state'
import type { ConsolidatedCouponsRec } from '@/model/ZaREDA_VOZ_UZA'
import { addDays, dayOf, now } from '@/runtime/clock'
import { memberGuard, userId } from '@/runtime/member'
import type { Call } from '@/runtime/server'
import { count, same, sql } from '@/store/sql'
import { LocalCouponBookmark, LocalCoupons, LocalPNotifHome, LocalSiteProperties } from '@/store/tables'

/**
 * Push reminders that the app schedules for its member, each once per sign-in. The first failure ends the run; the
 * remaining reminders are tried when Home opens again.
 */

/** The member's notification codes are stored in ascending order. */
const WANTS_NEAR = /^01(;02)?;03(;04)?$/
const WANTS_SAVED = /^01;02(;03)?(;04)?$/

const LATER = 8

interface Near {
  readonly branch: string
  readonly coupons: readonly ConsolidatedCouponsRec[]
}

export async function Func_HomePnotif(ask: Call): Promise<void> {
  const assertSameMember = memberGuard()
  const UserId = userId()
  const call: Call = (operation, inputs) => {
    assertSameMember()
    return ask(operation, inputs)
  }
  const mark = async (flags: Partial<LocalPNotifHomeRec>) => {
    assertSameMember()
    done = { ...done, ...flags }
    await LocalPNotifHome.CreateOrUpdate(done)
  }

  await SiteProperties(call)
  await OneSignal_RegisterDevice()
  // Without the catalogue there is nothing to count, and the reminders would be marked as sent although they were not.
  if (!(await hasCouponCatalogue())) return
  let done = (await LocalPNotifHome.Get(UserId)) ?? LocalPNotifHomeRec({ UserId })
  const choices = (await memberRow())?.Notification ?? ''

  if (WANTS_NEAR.test(choices) && !(done.NotificationNearMe && done.NotificationOffers)) {
    const near = await nearPhone(call)
    if (!done.NotificationNearMe && (await GetNearBranchPnotif(call, near))) await mark({ NotificationNearMe: true })
    if (!done.NotificationOffers && (await GetOffersPnotif(call, near))) await mark({ NotificationOffers: true })
  }
  if (!done.NotifNearlyExpiredSavedCoupo) {
    const flags = { NotifNearlyExpiredSavedCoupo: true, NotificationNearMe: true, NotificationOffers: true }
    await mark({ ...flags, Longtitude: 0, Latitude: 0 })
    if (WANTS_SAVED.test(choices)) await SavedCouponsExpiryPnotif(call)
  }
}

/** Stores the push service's settings only once. They are stored again only if the stored key cannot be decrypted. */
async function SiteProperties(call: Call): Promise<void> {
  const { AppID, RestAPIKey, PNotifDeeplinkScheme } = (await call(Func_GetSiteProperties, {})).OutSiteProperties
  if ((await LocalSiteProperties.first())?.RESTAPIKEY) return
  await LocalSiteProperties.DeleteAll()
  await LocalSiteProperties.Create({ APPID: AppID, RESTAPIKEY: RestAPIKey, PNOTIFDEEPLINKSCHEME: PNotifDeeplinkScheme })
}

/** The nearest mall branch, and the coupons that can be used near it. */
async function nearPhone(call: Call): Promise<Near> {
  const nowhere = { branch: '', coupons: [] }
  const { Latitude, Longtitude } = await GetCurrentLocation()
  // 0, 0 means that the phone gave no position.
  if (Latitude === 0 && Longtitude === 0) return nowhere
  const { NearestBranch } = await call(GetNearMallBrnchId, { Latitude, Longtitude })
  const { Response: branch } = await call(GetNearestBranchName, { GetNearestMallBranch: NearestBranch })
  if (branch === '') return nowhere
  return { branch, coupons: (await call(GET_NEAR_COUPON_IDS, { Latitude, Longtitude })).NearCouponsIdList }
}

// ---- The reminders. Each returns whether it was sent

async function GetNearBranchPnotif(call: Call, { branch, coupons: near }: Near): Promise<boolean> {
  const premium = await isPremium()
  const found = await countOf({ families: ['IsOrlaRetailStore', 'IsShowApp'], premium, near })
  if (found === 0) return false
  await send(call, `You have ${found} coupons you can use at ${branch}. Tap here to redeem now.`, 'Coupons')
  return true
}

/** Premium members get a reminder of premium offers first, then the general one. */
async function GetOffersPnotif(call: Call, { branch, coupons: near }: Near): Promise<boolean> {
  const premium = await isPremium()
  if (premium) {
    const found = await countOf({ also: same(LocalCoupons.COUPON_MAINTYPE, 'PRESTIGE_OFFINSIDE'), near })
    if (found === 0) return false
    await send(call, `There are ${found} Orla Vadidevi Exclusive offers available at  ${branch}.. Tap here to check them out.`, 'Offers')
  }
  const found = await countOf({ families: ['IsInsideOffer'], near })
  if (found === 0) return premium
  const text = `There are ${found} TAVO Exclusive offers available at  ${branch}. Tap here to check them out.`
  await send(call, text, 'Offers', premium ? 0 : LATER)
  return true
}

/** Counts the coupons that are still valid when the reminder arrives, and end by the end of the week after that day. */
async function SavedCouponsExpiryPnotif(call: Call): Promise<void> {
  const { COUPON_ID, COUPON_MAINTYPE, DATE_END } = LocalCoupons
  const { CouponId, UserId } = LocalCouponBookmark
  const arrival = addDays(now(), LATER)
  const end = dayOf(addDays(arrival, 8))
  const saved = await count(sql`FROM ${LocalCoupons} JOIN ${LocalCouponBookmark} ON ${COUPON_ID} = ${CouponId}
    WHERE UPPER(${COUPON_MAINTYPE}) IN ${COUPON_TYPES}
    AND ${DATE_END} >= ${arrival} AND ${DATE_END} < ${end} AND ${same(UserId, userId())}`)
  if (saved > 0) await send(call, `You have saved ${saved} coupons that are about to expire. Tap here to redeem now.`)
}

/** Without a target screen, a tap only opens the app. */
async function send(call: Call, Value: string, TargetScreen = '', days = LATER): Promise<void> {
  const site = (await LocalSiteProperties.first({ order: 'APPID' })) ?? LocalSitePropertiesRec()
  const link = { Scheme: site.PNOTIFDEEPLINKSCHEME, Application: 'RiROZAd2', TargetScreen }
  await call(SendPushNotificationToUserId, {
    OneSignalRestAPIKey: site.RESTAPIKEY,
    OneSignalAppId: site.APPID,
    Message: [{ Lang: 'en', Value }],
    Subtitle: [],
    DeepLink: PushNotificationDeeplinkRec(TargetScreen ? link : {}),
    BigPicture: '',
    NotificationActions: [],
    UserId: userId(),
    SendAfter: addDays(now(), days),
    iOSBadgeCount: 0,
    iOSBadgeType: '',
    SmallIcon: 'icon',
    LargeIcon: '',
  })
}
