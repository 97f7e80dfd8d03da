// @vitest-environment happy-dom

import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import { goTo, perform, screenInputs, screenName, scrollToEnd, selectTab, shown, startApp, tap } from '@tests/harness/screen'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { device } from '@/device/simulated/device'
import { addSeconds, now } from '@/runtime/clock'
import { currentFeedback } from '@/runtime/feedback'
import { userId } from '@/runtime/member'
import { LocalAppTutorial, LocalCouponBookmark, LocalCouponCategories, LocalCoupons } from '@/store/tables'
import { TriggerOfflineDataSync } from '@/sync/runner'

// The simulated page has no layout, and the cards cannot find their place without a width.
vi.spyOn(HTMLElement.prototype, 'clientWidth', 'get').mockReturnValue(390)

let phone: LocalServer

/**
 * The row is valid whenever the tests run, because its end is always a day ahead. `more` comes
 * last, so it overrides the defaults, as the brand of coupon 31 does.
 */
const coupon = (COUPON_ID: number, COUPON_MAINTYPE: string, more = {}) => ({
  COUPON_ID,
  COUPON_MAINTYPE,
  TITLE: `No. ${COUPON_ID}`,
  BRAND_ID: 1,
  BRAND_NAME: 'Orla',
  BARCODE: `88${COUPON_ID}`,
  DATE_START_SHOWING: '2020-01-01 00:00:00',
  DATE_END_SHOWING: addSeconds(now(), 86_400),
  ...more,
})
const range = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, at) => first + at)

beforeEach(async () => {
  phone = await newPhone()
  // These rows mark both tutorials as seen, so that none opens over the lists. The last test
  // deletes them.
  await LocalAppTutorial.CreateOrUpdateAll([{ Description: 'COUPONS' }, { Description: 'OFFERS' }])
  await LocalCouponCategories.Create({ CATEGORY_ID: 5, DESCRIPTION: 'Dining' })
  // The 25 store coupons make two full pages and a half. Only 10 and 20 have category 5. Brand 3
  // occurs only on the prestige rows, so a wrong tier would show in the brands as well as in the
  // rows.
  await LocalCoupons.CreateOrUpdateAll([
    ...range(1, 25).map(id => coupon(id, 'ORLARETAILSTORE', { CATEGORY: id % 10 === 0 ? '5' : '2' })),
    coupon(31, 'SHOWAPP', { BRAND_ID: 2, BRAND_NAME: 'Kape' }),
    coupon(32, 'PRESTIGE_SHOWAPP', { BRAND_ID: 3, BRAND_NAME: 'Zest' }),
    coupon(41, 'OFFERS_INSIDE'),
    coupon(42, 'PRESTIGE_OFFINSIDE', { BRAND_ID: 3, BRAND_NAME: 'Zest' }),
    coupon(51, 'OFFERS_OUTSIDE'),
  ])
})

async function open(name: 'Coupons' | 'Offers', Param_CouponId = 0) {
  await startApp('Home', { [name]: 'real' })
  await goTo(name, { Param_CouponId })
}

const idOf = (text?: string | null) => Number(text?.replace('No. ', ''))
const listed = () => [...document.querySelectorAll('ion-content li b')].map(title => idOf(title.textContent))
/**
 * Cards out of view are inert, so the first card outside an inert part is the one on show. Without
 * a card `idOf` gives NaN, which `||` turns into `undefined`.
 */
const cardInView = () =>
  idOf([...document.querySelectorAll('article')].find(card => !card.closest('[inert]'))?.getAttribute('aria-label')) || undefined
const dropDown = (name: string) => document.querySelector(`select[aria-label=${name}]`) as HTMLSelectElement
/**
 * The first entry is left out, so the expected lists hold only the entries after it.
 */
const options = (name: string) => [...dropDown(name).options].slice(1).map(option => option.textContent)
const raise = (selector: string, event: Event) => perform(() => document.querySelector(selector)?.dispatchEvent(event))
const searchField = () => document.querySelector('input[type=search]') as HTMLInputElement
/**
 * The order of the ids counts: "Near Me" lists its rows in the order of this answer.
 */
const nearIds = (...ids: number[]) =>
  phone.local('answers', { operation: 'GET_NEAR_COUPON_IDS', outputs: { NearCouponsIdList: ids.map(COUPON_ID => ({ COUPON_ID })) } })

/**
 * Setting `value` from code fires no event, so the change has to be dispatched by hand.
 */
function choose(name: string, value: number) {
  dropDown(name).value = String(value)
  return raise(`select[aria-label=${name}]`, new Event('change', { bubbles: true }))
}

async function search(text: string) {
  searchField().value = text
  await raise('input[type=search]', new InputEvent('input', { bubbles: true }))
  await perform(() => searchField().form?.requestSubmit())
}

test.each([
  ['a guest', '', 'Coupons', 1, [31], ['Kape']],
  ['a regular member', 'ana@example.com', 'Offers', 0, [41], ['Orla']],
  ['a premium member', 'ben@example.com', 'Coupons', 1, [31, 32], ['Kape', 'Zest']],
  ['a premium member', 'ben@example.com', 'Offers', 0, [41, 42], ['Orla', 'Zest']],
] as const)('%s sees the rows and brands of their tier, without a connection (%s, %s)', async (_, email, name, tab, ids, brands) => {
  if (email) await signInAs(email)
  // Offline before the screen opens, so `NearMeCouponList` stays `undefined` and the branch filter
  // keeps its single entry. The failed request must not raise a message either.
  phone.offline = true
  await open(name)
  await selectTab(tab)
  expect([listed(), options('Brand'), options('Branches')]).toEqual([ids, brands, ['All Orla Branches']])
  expect(currentFeedback()).toBeUndefined()
})

test('a list grows by pages, a filter starts it again, and each tab remembers its own filters', async () => {
  await open('Coupons')
  await scrollToEnd()
  expect(listed()).toEqual(range(1, 20))
  // Brand 1 matches all 25 rows, so the drop from 20 to 10 comes from the page size being reset.
  await choose('Brand', 1)
  expect(listed()).toEqual(range(1, 10))
  await choose('Category', 5)
  // Seven titles contain this text when case is ignored: 2 and 20 to 25. Category 5 leaves only
  // 20.
  await search('no. 2')
  expect(listed()).toEqual([20])
  await selectTab(1)
  expect([listed(), dropDown('Category').value, searchField().value]).toEqual([[31], '0', ''])
  await search('tea')
  expect(shown()).toContain('No coupons to show')
  await selectTab(0)
  expect([listed(), dropDown('Category').value, searchField().value]).toEqual([[20], '5', 'no. 2'])
})

test('"Near Me" does nothing without a position, and asks again once there is one', async () => {
  const { position } = device
  // `device` is shared between tests, so its position is put back even if this one fails.
  onTestFinished(() => void Object.assign(device, { position }))
  device.position = undefined
  await open('Coupons')
  await choose('Branches', 2)
  expect(listed()).toEqual(range(1, 10))
  // Getting both rows of category 5 shows that the refused "Near Me" was not kept in the filters.
  await choose('Category', 5)
  expect(listed()).toEqual([10, 20])
  device.position = position
  // Coupon 31 belongs to the second tab and must not appear here. Category 5 then leaves 20 and
  // 10, and without a category 3 comes back between them.
  await nearIds(20, 31, 3, 10)
  await choose('Branches', 2)
  expect(listed()).toEqual([20, 10])
  await choose('Category', 0)
  expect(listed()).toEqual([20, 3, 10])
  // One call came from opening the screen and one from the first choice with a position. The
  // refused choice stopped before asking, and the category change found `hasPosition` set.
  expect(await phone.calls('GET_NEAR_COUPON_IDS')).toHaveLength(2)
})

test('the saved tab follows every save at once, whatever filter another tab has, and belongs to one member', async () => {
  await signInAs('ana@example.com')
  await nearIds(3, 4)
  await open('Coupons')
  await tap('Save No. 1')
  await choose('Branches', 2)
  // The second tap on 4 takes its bookmark back, so of these two only 3 stays saved.
  for (const id of [3, 4, 4]) await tap(`Save No. ${id}`)
  await selectTab(1)
  await tap('Save No. 31')
  await selectTab(2)
  expect(listed()).toEqual([1, 3, 31])
  await choose('Brand', 2)
  // Coupon 31 is the only saved row of brand 2. Removing it takes the brand out of the drop-down,
  // so `loadBrands` resets the filter to 0 and the other saved rows return.
  await tap('Save No. 31')
  expect([listed(), dropDown('Brand').value]).toEqual([[1, 3], '0'])
  await selectTab(1)
  expect(document.querySelector('[aria-pressed=true]')).toBeNull()

  // The bookmarks of the first member are still on the phone, but must not show for the second.
  await signInAs('ben@example.com')
  await open('Coupons')
  await selectTab(2)
  expect(listed()).toEqual([])
})

// `rows` is what the first tab shows behind the card. Coupon 14 is on its second page, so that tab
// loads 20 rows. Coupon 31 loads the second tab and leaves the first at 10. An `undefined` card
// means that nothing opens.
test.each([
  ['beyond the first page', 'Coupons', 14, 14, range(1, 20)],
  ['of the second tab', 'Coupons', 31, 31, range(1, 10)],
  ['an outside offer', 'Offers', 51, 51, [41]],
  ['for premium members only', 'Coupons', 32, undefined, range(1, 10)],
  ['a coupon among the offers', 'Offers', 14, undefined, [41]],
  ['unknown', 'Coupons', 99, undefined, range(1, 10)],
] as const)('opening by id: %s', async (_, name, id, card, rows) => {
  await open(name, id)
  expect([cardInView(), listed()]).toEqual([card, rows])
})

test('behind a coupon far down, the rows are drawn page by page to the end', async () => {
  await LocalCoupons.CreateOrUpdateAll(range(101, 140).map(id => coupon(id, 'ORLARETAILSTORE')))
  await open('Coupons', 120)
  expect(cardInView()).toBe(120)
  await tap('Close')
  // The 40 added coupons make 65. Drawing starts at 30 and grows by 10 with each scroll, and the
  // second 65 checks that scrolling at the end changes nothing.
  for (const length of [30, 40, 50, 60, 65, 65]) {
    expect(listed()).toHaveLength(length)
    await scrollToEnd()
  }
})

test('a card that was opened by id shows its new mark, and the cards open again where the member taps', async () => {
  await open('Coupons', 31)
  await tap('Save No. 31')
  expect([cardInView(), document.querySelector('article [aria-pressed=true]') !== null]).toEqual([31, true])
  await tap('Close')
  // The name of a row is its title and brand run together. The carousel last showed the second
  // tab, so this also checks that it moves to the selected one.
  await tap('No. 3Orla')
  expect(cardInView()).toBe(3)
})

test('redeeming asks a guest to sign in, and takes the way of each saved coupon for a member', async () => {
  await open('Coupons', 31)
  await tap('Redeem')
  expect([screenName(), shown()]).toEqual(['Coupons', expect.stringContaining('Unlock exclusive features')])

  await signInAs('ana@example.com')
  await open('Coupons')
  // Written straight to the table, so the screen does not hear of it. Saving No. 2 reloads the
  // saved tab, which then lists both.
  await LocalCouponBookmark.Create({ CouponId: 31, UserId: userId() })
  await tap('Save No. 2')
  await selectTab(2)
  await tap('No. 2Orla')
  await tap('Redeem')
  // `882` is the barcode of coupon 2, followed directly by the text under it.
  expect(shown()).toContain('882Present this coupon at any Cashier Counter')
  await tap('Close')
  await tap('No. 31Kape')
  await tap('Redeem')
  expect([screenName(), screenInputs()]).toEqual(['CouponRedeem', { CouponId: 31 }])
})

test('a sync does not change the rows under an open card, but when it is closed', async () => {
  await open('Coupons', 2)
  phone.offline = true
  await LocalCoupons.Delete(1)
  await perform(() => TriggerOfflineDataSync('COUPONS'))
  // With the card open, `Refresh` only notes that the rows are outdated, so the deleted coupon 1
  // is still listed.
  expect([cardInView(), listed()]).toEqual([2, range(1, 10)])
  await tap('Close')
  // Closing runs the postponed refresh. The page is filled up to ten again, so 11 moves in.
  expect(listed()).toEqual(range(2, 11))
})

test('each screen shows its tutorial once', async () => {
  // Removes the marks set before each test, so both tutorials are due. The first visit must leave
  // a new mark for the second to find.
  await LocalAppTutorial.DeleteAll()
  for (const name of ['Coupons', 'Offers'] as const) {
    await open(name)
    await tap('Skip')
    await open(name)
    expect(document.querySelector('[role=dialog]')).toBeNull()
  }
})
