import { newPhone } from '@tests/harness/phone'
import { beforeEach, expect, test } from 'vitest'
import { isPremiumForHome } from '@/core/cards'
import { addSeconds, now } from '@/runtime/clock'
import { setUserId } from '@/runtime/member'
import { LocalCouponBookmark, LocalCoupons, LocalUserCards } from '@/store/tables'
import { GetLocalFeaturedCoupons, GetLocalLatestOffers, GetLocalPicksForYou } from './home'
import { brandsOf, type CouponList, countOf, couponsOf, Func_GetSingleCouponInfo, Func_HandleCouponBookmarked } from './lists'

const time = (seconds: number) => addSeconds(now(), seconds)

beforeEach(async () => {
  await newPhone()
  setUserId(7)
  const shown = { DATE_START_SHOWING: time(-500), DATE_END_SHOWING: time(500), BRAND_ID: 1, BRAND_NAME: 'Orla', CATEGORY: '2' }
  await LocalCoupons.CreateOrUpdateAll([
    { ...shown, COUPON_ID: 11, COUPON_MAINTYPE: 'SHOWAPP', TITLE: '50% off iced COFFEE', BRAND_ID: 3, BRAND_NAME: 'Kape' },
    {
      ...shown,
      COUPON_ID: 12,
      COUPON_MAINTYPE: 'ShowApp',
      TITLE: 'A free cake',
      DATE_START_SHOWING: time(-400),
      CATEGORY: '5',
      DISPLAY_ON_FEATURED: true,
    },
    {
      ...shown,
      COUPON_ID: 13,
      COUPON_MAINTYPE: 'PRESTIGE_SHOWAPP',
      TITLE: 'Coffee for two',
      BRAND_ID: 2,
      BRAND_NAME: 'Zest',
      DISPLAY_ON_PFY: true,
    },
    { ...shown, COUPON_ID: 14, COUPON_MAINTYPE: 'SHOWAPP', DATE_END_SHOWING: time(-5) },
    { ...shown, COUPON_ID: 15, COUPON_MAINTYPE: 'SHOWAPP', DATE_START_SHOWING: time(60) },
    { ...shown, COUPON_ID: 16, COUPON_MAINTYPE: 'SHOWAPP', TITLE: 'Tea in PARAÑAQUE', BRAND_ID: 0, BRAND_NAME: '' },
    { ...shown, COUPON_ID: 21, COUPON_MAINTYPE: 'ORLARETAILSTORE', TITLE: 'Shoes', DISPLAY_ON_FEATURED: true, DISPLAY_ON_PFY: true },
    { ...shown, COUPON_ID: 31, COUPON_MAINTYPE: 'OFFERS_INSIDE', TITLE: 'Dinner', CATEGORY: '5', DISPLAY_ON_PFY: true },
    { ...shown, COUPON_ID: 32, COUPON_MAINTYPE: 'PRESTIGE_OFFOUTSIDE', TITLE: 'Spa' },
  ])
  await LocalCouponBookmark.CreateOrUpdateAll([
    { CouponId: 13, UserId: 7 },
    { CouponId: 21, UserId: 7 },
    { CouponId: 11, UserId: 8 },
    { CouponId: 12 },
  ])
})

const showApp: CouponList = { families: ['IsShowApp'] }
const near = [16, 99, 21, 11, 13].map(COUPON_ID => ({ COUPON_ID }))

test.each<[string, CouponList, number[]]>([
  ['one family, the newest first, whatever case the server wrote', showApp, [12, 11, 16]],
  ['premium members see more', { ...showApp, premium: true }, [12, 11, 13, 16]],
  ['saved by this member, of two families', { families: ['IsOrlaRetailStore', 'IsShowApp'], saved: true }, [13, 21]],
  ['near the phone, in the order of nearness', { ...showApp, near }, [16, 11]],
  ['saved and near', { families: ['IsOrlaRetailStore', 'IsShowApp'], saved: true, near }, [21, 13]],
  ['searched in any case', { ...showApp, premium: true, search: ' coffee ' }, [11, 13]],
  ['searched in any case of ñ', { ...showApp, search: 'parañaque' }, [16]],
  ['search signs stand for themselves', { ...showApp, search: '0%' }, [11]],
  ['a category', { ...showApp, category: 5 }, [12]],
  ['a brand', { ...showApp, premium: true, brand: 2 }, [13]],
  ['nothing chosen', { ...showApp, search: '', category: 0, brand: 0 }, [12, 11, 16]],
  ['everything there is', {}, [12, 11, 13, 16, 21, 31, 32]],
  ['nothing', { families: ['IsInsideOffer'], brand: 2 }, []],
])('a list, its number, its brands and the places in it agree: %s', async (_, list, ids) => {
  const coupons = await couponsOf(list)
  expect(coupons.map(({ COUPON_ID }) => COUPON_ID)).toEqual(ids)
  expect((await couponsOf(list, 1)).map(({ COUPON_ID }) => COUPON_ID)).toEqual(ids.slice(0, 1))
  expect(await countOf(list)).toBe(ids.length)
  const rows = await LocalCoupons.rows({ order: 'BRAND_NAME' })
  const brands = rows.filter(({ COUPON_ID, BRAND_ID }) => ids.includes(COUPON_ID) && BRAND_ID > 0).map(({ BRAND_ID }) => BRAND_ID)
  expect((await brandsOf(list)).map(({ BRAND_ID }) => BRAND_ID)).toEqual([...new Set(brands)])
  for (const { COUPON_ID } of rows) expect((await Func_GetSingleCouponInfo(COUPON_ID, list)).Index).toBe(ids.indexOf(COUPON_ID))
})

test('a row has its kind and the mark of the member who is signed in', async () => {
  const list = { ...showApp, premium: true }
  const saved = async () => (await couponsOf(list)).filter(({ BOOKMARKED }) => BOOKMARKED).map(({ COUPON_ID }) => COUPON_ID)
  expect(await saved()).toEqual([13])
  const [coupon] = await couponsOf({ ...list, brand: 2 })
  expect(coupon).toMatchObject({ TITLE: 'Coffee for two', BRAND_NAME: 'Zest', IsShowApp: true })
  const before = await couponsOf(list)
  setUserId(0)
  expect(await saved()).toEqual([12])
  expect(await Func_HandleCouponBookmarked(before)).toEqual(await couponsOf(list))
})

test('a coupon far down is among the rows to load', async () => {
  const { DATE_START_SHOWING, DATE_END_SHOWING } = (await LocalCoupons.Get(21)) ?? {}
  const more = Array.from({ length: 25 }, (_, at) => ({
    COUPON_ID: 100 + at,
    COUPON_MAINTYPE: 'ORLARETAILSTORE',
    DATE_START_SHOWING,
    DATE_END_SHOWING,
  }))
  await LocalCoupons.CreateOrUpdateAll(more)
  const list: CouponList = { families: ['IsOrlaRetailStore'] }
  expect(await Func_GetSingleCouponInfo(108, list)).toEqual({ Index: 9, MaxRecord: 10 })
  expect(await Func_GetSingleCouponInfo(109, list)).toEqual({ Index: 10, MaxRecord: 20 })
})

test('the home screen offers what suits categories and tier', async () => {
  const ids = async (rows: Promise<{ COUPON_ID: string }[]>) => (await rows).map(({ COUPON_ID }) => COUPON_ID)
  expect(await ids(GetLocalPicksForYou('', await isPremiumForHome()))).toEqual(['21', '31'])
  expect(await ids(GetLocalPicksForYou('9;5;', await isPremiumForHome()))).toEqual(['31'])
  expect(await ids(GetLocalPicksForYou('9;8;7;6;4;5;', await isPremiumForHome()))).toEqual([])
  expect(await ids(GetLocalLatestOffers('', await isPremiumForHome()))).toEqual(['31'])
  expect(await ids(GetLocalFeaturedCoupons('', await isPremiumForHome()))).toEqual(['21'])
  await LocalUserCards.Create({ Id: '88', UserId: 7, CardType: '2' })
  expect(await ids(GetLocalPicksForYou('', await isPremiumForHome()))).toEqual(['13', '21', '31'])
  expect(await ids(GetLocalLatestOffers('', await isPremiumForHome()))).toEqual(['31', '32'])
})
