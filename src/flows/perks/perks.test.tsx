// @vitest-environment happy-dom

import { keepFromMidnight } from '@tests/harness/calls'
import { type LocalServer, newPhone, signInAs } from '@tests/harness/phone'
import {
  control,
  goTo,
  letTimePass,
  perform,
  popupText,
  screenName,
  scrollToEnd,
  selectTab,
  settled,
  shown,
  startApp,
  tap,
  type,
} from '@tests/harness/screen'
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { Func_GetRedemptionCount } from '@/cache/perks/redemptionCounts'
import { device } from '@/device/simulated/device'
import { GetServerDateTime } from '@/model/operations/catalogue'
import { InsertRedeemedPerks } from '@/model/operations/perks'
import { dayOf, secondsBetween } from '@/runtime/clock'
import { traces } from '@/runtime/errors'
import { currentFeedback } from '@/runtime/feedback'
import { Screen } from '@/runtime/part'
import { callServer } from '@/runtime/server'
import { view } from '@/runtime/view'
import { OnApplicationResume } from '@/session/lifecycle'
import { debugQuery } from '@/store/database'
import {
  LocalLastLoggedInCards,
  LocalPerks,
  LocalPerksImages,
  LocalPerksMerchantCodes,
  LocalPerksSaved,
  LocalPerksTransactions,
  LocalPerksUserRedemptions,
  openChanges,
} from '@/store/tables'
import { Sync_LocalPerksRedemptions } from '@/sync/perks'
import { syncSettled, TriggerOfflineDataSync } from '@/sync/runner'
import PerksImage from './PerksImage.view'
import { myTimers } from './timers'

const SCREENS = { PerksHomepage: 'real', PerksNearYou: 'real', PerksDetails: 'real', PerksSaved: 'real', PerksTransaction: 'real' } as const
const COFFEE = 'Your second coffee is free'
const LATTE = 'Iced latte at ₱49'

/**
 * Replaced before each test, and again by tests that call newPhone themselves, so helpers read it
 * when they run and do not keep a copy.
 */
let phone: LocalServer

/**
 * The trigger only starts the sync. Without the wait, a test could read tables that are still
 * being filled.
 */
async function syncCatalogue() {
  TriggerOfflineDataSync('PERKS')
  await syncSettled()
}

beforeEach(async () => {
  phone = await newPhone()
  await syncCatalogue()
})

/**
 * An unknown headline gives 0, which PerksTransaction takes as no perk and answers with the
 * homepage. A misspelt headline therefore shows up as a wrong screen.
 */
const idOf = async (HEADLINE: string) => (await LocalPerks.first({ where: { HEADLINE } }))?.PERKS_ID ?? 0
/**
 * Tabs that are not selected stay in the document under a hidden ancestor. Their tiles are left
 * out, so counts refer to what the member sees.
 */
const cards = () => [...document.querySelectorAll('li[class*=tile]')].filter(it => !it.closest('[hidden]')).map(it => it.textContent)
const card = (headline: string) => cards().find(text => text.includes(headline))
const openHome = () => startApp('PerksHomepage', SCREENS)

/**
 * Starting at Home puts a screen behind the perk to go back to; the double tap test relies on it
 * when Done closes the receipt.
 */
async function openPerk(screen: string, headline: string) {
  await startApp('Home', SCREENS)
  await goTo(screen, { PerkID: await idOf(headline) })
}

/**
 * The event has to bubble to reach React's listener at the root, and be cancelable so that a
 * handler can prevent the browser's own submit. It goes to the first form in the document, or
 * nowhere if there is none.
 */
const submit = () => perform(() => document.querySelector('form')?.dispatchEvent(new Event('submit', { bubbles: true, cancelable: true })))

/**
 * The field's label ends in a blank, which tells it apart from the button "Search".
 */
async function search(text: string) {
  await tap('Search')
  await type('Search ', text)
  await submit()
}

/**
 * The amount is typed as centavos: '125050' is sent as 1250.5. The default code is in small
 * letters while the stored ones are in capitals, so tests that use it also depend on a lookup that
 * ignores case.
 */
async function redeem(code = 'kape-tal', cents = '125050') {
  await type('Total amount', cents)
  await type('Merchant code', code)
  await submit()
}

/**
 * Two switches are needed: device.online is the state that the app sees, and phone.offline makes
 * the calls fail. Only the device is put back afterwards, because it is shared between tests while
 * the phone is made anew.
 */
function goOffline() {
  device.online = false
  phone.offline = true
  onTestFinished(() => {
    device.online = true
  })
}

/**
 * Perks may have redemptions before a test begins, so tests compare with an earlier reading or
 * know the full count. A perk without a row counts as 0.
 */
async function timesRedeemed(headline: string) {
  const { Redemptions } = await Func_GetRedemptionCount(String(await idOf(headline)))
  return Redemptions[0]?.RedemptionCount ?? 0
}

describe('the lists', () => {
  test('show their rows before any answer; figures and ranking fill in', async () => {
    // Both answers are held before the app starts, so that each stage can be seen by itself: rows
    // with dashes, then the ranking once the time is known, then the figures.
    const [time, figures] = [phone.hold('GetServerDateTime'), phone.hold('GetFlashDealRdmpCount')]
    await openHome()
    expect(cards()).toHaveLength(20)
    expect(card(LATTE)).toContain('-- LEFT Time Left: -- : -- : --')
    expect(shown()).not.toContain('Sold out')
    // The figures are not even asked for until the server's time has arrived.
    expect((await phone.calls('GetFlashDealRdmpCount')).length).toBe(0)
    await perform(time.release)
    expect(cards()[0]).toContain(COFFEE)
    await perform(figures.release)
    expect(cards().join()).toMatch(/Time Left: \d\d:\d\d:\d\d/)
    expect(cards().join()).not.toContain('--')
  })

  // The error is set for nine answers, so that one good answer to a later call, such as after the
  // search, does not fill in the figures.
  test('keep their rows and dashes when the figures fail, and only trace it', async () => {
    await phone.local('answers', { operation: 'GetFlashDealRdmpCount', error: 'Down', times: 9 })
    await openHome()
    await search('latte')
    expect(card(LATTE)).toContain('-- LEFT')
    expect(traces).toContainEqual(
      expect.objectContaining({ name: 'PerksHomepage.FetchPopularPerks', message: 'Error in fetching redemption count' }),
    )
    expect(shown()).not.toContain('Error in')
  })

  // A tile's text begins with its stamps, so the patterns are anchored at the start. The deal of
  // unknown type begins with its headline, which proves that it has no stamp, yet its picture is
  // still grey.
  test.each([
    ['of an unknown type has no stamp', { SUB_TYPE: 9 }, /^Iced latte/],
    ['whose time is up too has both stamps', { DATE_END: '2020-01-01 00:00:00' }, /^Time’s upSold outIced latte/],
  ])('a deal with none left turns grey; one %s', async (_, change, text) => {
    // The stored row is copied and only the tested columns change, so the deal is still found
    // under its headline.
    const deal = await LocalPerks.first({ where: { HEADLINE: LATTE } })
    await LocalPerks.CreateOrUpdate({ ...deal, ...change, MAX_REDEEM_COUNT: 0 })
    await openHome()
    await search('latte')
    expect([card(LATTE), document.querySelectorAll('[style*=grayscale]').length]).toEqual([expect.stringMatching(text), 1])
  })

  test('a recommended perk opens its details, and a category without any says so', async () => {
    // All perks of the category must lose their recommendation, or the section would not be empty.
    // The limit of 0 is there to read them without a cap.
    const others = await LocalPerks.rows({ where: { CATEGORY_ID: 3 }, limit: 0 })
    await LocalPerks.CreateOrUpdateAll(others.map(perk => ({ ...perk, IS_RECOMMENDED: false })))
    await openHome()
    await selectTab(1)
    await tap('FUN')
    expect(document.querySelector('[role=tabpanel]:not([hidden]) section')?.textContent).toContain('No perks to show')
    await tap('EATS')
    const first = document.querySelector<HTMLElement>('[role=tabpanel]:not([hidden]) section li b')
    await perform(() => first?.click())
    expect([screenName(), shown()]).toEqual(['PerksDetails', expect.stringContaining(first?.textContent ?? '?')])
  })

  // Both pictures ask for a height of 120. The first also has a style of its own with 80px, which
  // wins, and the single tap on it must be reported once.
  test('a perk’s picture takes the host’s style over its own, and tells of a tap', async () => {
    const id = String((await LocalPerksImages.first())?.PERKS_IMAGE_ID)
    const onTap = vi.fn()
    const Host = view(Screen('Test', 'Host', {}, { guests: true }), () => (
      <p id="pictures">
        <PerksImage PerksID={id} ImageHeight={120} CustomStyle="height: 80px" OnClickImageEvent={onTap} />
        <PerksImage PerksID={id} ImageHeight={120} />
      </p>
    ))
    await startApp('Host', { Host })
    const pictures = [...document.querySelectorAll<HTMLElement>('#pictures > span')]
    await perform(() => pictures[0]?.click())
    expect([pictures.map(it => it.style.height), onTap.mock.calls.length]).toEqual([['80px', '120px'], 1])
  })

  // This phone replaces the synced one, so its tables are empty. The rows must appear on the open
  // screen when the sync writes them, without opening it again.
  test('fill on a new phone when the catalogue arrives', async () => {
    phone = await newPhone()
    await openHome()
    expect(shown()).toContain('No perks to show')
    await perform(syncCatalogue)
    expect(cards()).toHaveLength(20)
  })

  // The patterns leave room for time that passes during the test: a deal with 30 hours left may
  // already show 29. The comparison is with the whole list, so each search text must match one
  // perk only.
  test.each([
    ['mountain of dessert', /^Sold out.*0 LEFT Time Left: 0[34]/],
    ['Hair wash', /^Time’s up.*Studio Time Left: 00:00:00$/],
    ['Half-price cinema', /^Half-price.*Orla Time Left: 0[89]:\d\d:\d\d$/],
    ['Earbuds at', /^Earbuds.*Nine4 LEFT $/],
    ['whole day of games', /159 LEFT Time Left: (30:00:00|29:)/],
  ])('a flash deal shows its state: %s', async (text, expected) => {
    await openHome()
    await search(text)
    expect(cards()).toEqual([expect.stringMatching(expected)])
  })

  test('a countdown follows the server’s clock, whatever the phone’s does, and ends with its screen', async () => {
    // The server runs three hours ahead of the phone, so a countdown taken from the phone's own
    // clock would be off by that much.
    await phone.local('clock', { seconds: 3 * 3600 })
    // setTimeout is not faked, so whatever waits on it goes on in real time while the countdown's
    // interval stands still until the test moves it.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date', 'performance'] })
    await openHome()
    await search('latte')
    // The last eight characters of the tile are hh:mm:ss. Read as a time on a fixed day they give
    // seconds, of which only the difference matters.
    const left = () => Date.parse(`2000-01-01T${card(LATTE)?.slice(-8)}Z`) / 1000
    const before = left()
    expect(card(LATTE)).toMatch(/Time Left: 02:(30|29)/)
    await selectTab(1)
    await letTimePass(61_000)
    // The phone's clock is corrected.
    vi.setSystemTime(Date.now() + 6 * 3_600_000)
    // One more tick after the clock was moved, so that a countdown that follows the phone's date
    // would show the jump.
    await letTimePass(1000)
    await selectTab(0)
    // 61 seconds passed on the hidden tab and 1 after the correction. The six hours must not
    // count.
    expect(before - left()).toBe(62)
    await goTo('Home')
    // Leaving the screen has to clear the interval: neither the app's own list of timers nor the
    // faked clock may hold one.
    expect([myTimers.size, vi.getTimerCount()]).toEqual([0, 0])
  })

  test('each tab and category keeps its own search', async () => {
    await openHome()
    await selectTab(1)
    await search('PIZZA')
    // The recommended perks stand in a section before the list and do not follow the search. As
    // many tiles as the section has are cut from the front.
    const listed = () => cards().slice(document.querySelectorAll('[role=tabpanel]:not([hidden]) section li').length)
    expect(listed()).toEqual([expect.stringContaining('Pizza for two')])
    await tap('FUN')
    // The search in EATS does not narrow FUN, and is still in force when the member returns to
    // EATS below.
    expect(listed().length).toBeGreaterThan(5)
    await tap('EATS')
    expect(listed()).toHaveLength(1)
    await selectTab(0)
    expect(cards()).toHaveLength(20)
    await search('no such perk')
    expect(shown()).toContain('No perks to show')
    await selectTab(1)
    await tap('Show all')
    expect(listed().length).toBeGreaterThan(5)
  })

  test('the popular list grows only with a connection, and never shrinks', async () => {
    phone = await newPhone()
    // With 100 perks there are more rows to come after 40, so a list that stays at 40 is held back
    // by the connection and not by its end.
    await phone.local('catalogue', { perks: 100 })
    await syncCatalogue()
    await openHome()
    await scrollToEnd()
    expect(cards()).toHaveLength(40)
    goOffline()
    await scrollToEnd()
    expect(cards()).toHaveLength(40)
  })

  test('a category that was opened without a connection keeps its dashes until the next visit', async () => {
    phone.offline = true
    await openHome()
    await selectTab(1)
    // The line is back and a sync runs, yet the open list keeps its dashes. Only opening the
    // homepage again brings the figure.
    phone.offline = false
    await perform(Sync_LocalPerksRedemptions)
    expect(card(LATTE)).toContain('-- LEFT')
    await goTo('PerksHomepage')
    await selectTab(1)
    expect(card(LATTE)).toContain('47 LEFT')
  })

  // The first account is an ordinary member and the second a premium one, so the same search finds
  // nothing for one and a single perk for the other.
  test.each([
    ['ana@example.com', 0],
    ['ben@example.com', 1],
  ])('premium perks are for premium members: %s', async (email, count) => {
    await signInAs(email)
    await openHome()
    await search('A glass on the house')
    expect(cards()).toHaveLength(count)
  })

  test('a saved perk is listed for its member only, until it is removed', async () => {
    await signInAs('ana@example.com')
    // Another member has saved a different perk on this phone. It must not turn up in the list
    // below, which holds the saved coffee alone.
    await LocalPerksSaved.Create({ PERKS_ID: await idOf(LATTE), USER_ID: 99 })
    await openPerk('PerksDetails', COFFEE)
    await tap('SAVE')
    expect([screenName(), shown()]).toEqual(['PerksSaved', expect.stringContaining(COFFEE)])
    await goTo('PerksDetails', { PerkID: await idOf(COFFEE) })
    expect(control('SAVE')).toHaveProperty('disabled', true)
    await goTo('PerksHomepage', { isGoToSaved: true })
    expect(cards()).toEqual([expect.stringContaining(COFFEE)])
    // The same button removes a perk that is already saved, and the list follows without being
    // opened again.
    await tap(`Save ${COFFEE}`)
    expect(cards()).toEqual([])
  })

  // The table reads the position while the tests are being collected, before any of them changes
  // it. Without a position no branch is stored, so the label is the invitation from
  // lastNearBranch.
  test.each([
    [device.position, 'Orla Tala'],
    [undefined, 'Choose a branch'],
  ])('the perks of a branch are reached with the position %j; a guest is asked to sign in', async (position, label) => {
    const usual = device.position
    onTestFinished(() => void Object.assign(device, { position: usual }))
    device.position = position
    await openHome()
    await selectTab(1)
    await tap(label)
    await tap('Orla Himig')
    expect([screenName(), shown()]).toEqual(['PerksNearYou', expect.stringContaining('Orla Himig')])
    // This perk is missing at the chosen branch, which shows that the list is limited to the
    // branch and not the full catalogue.
    expect(card('Pizza for two')).toBeUndefined()
    await search('second coffee')
    for (const button of ['SAVE', 'REDEEM']) {
      await tap(`${button} ${COFFEE}`)
      expect(shown()).toContain('LOGIN TO YOUR ACCOUNT')
      await tap('Close')
    }
    // The prompt opened over the list both times: the guest is still on the same screen and
    // nothing was saved.
    expect([screenName(), await LocalPerksSaved.count()]).toEqual(['PerksNearYou', 0])
  })
})

describe('redeeming', () => {
  // A perk counts once a day, so a change of day in the middle of a test would change its result.
  beforeEach(async () => {
    await keepFromMidnight(phone.local)
    await signInAs('ana@example.com')
  })

  // The cases follow the order of findProblem. 14999 is ₱149.99 and fails on the amount, while
  // 15000 is ₱150.00 and gets as far as the code. The premium perk is refused before its useless
  // code and amount are looked at.
  test.each([
    [COFFEE, '', '20000', 'Please fill up the required fields.'],
    [COFFEE, 'KAPE-TAL', '14999', 'Invalid amount.'],
    [COFFEE, 'NONN-TAL', '15000', 'Invalid code.'],
    ['A glass on the house', 'X', '1', 'This is exclusive for prestige only.'],
    ['A mountain of dessert at ₱99', 'HALO-AMI', '9900', 'Perks already sold!'],
  ])('%s with "%s" and %s is refused: %s', async (headline, code, cents, message) => {
    await openPerk('PerksTransaction', headline)
    await redeem(code, cents)
    expect(popupText()).toBe(message)
    expect(document.querySelector('[aria-label=Notice]')).not.toBeNull()
    // A refusal must stay on the phone: no call was sent and no redemption was marked.
    expect([await phone.calls('InsertRedeemedPerks'), await LocalPerksUserRedemptions.count()]).toEqual([[], 0])
  })

  test('a merchant code counts with the blank that a keyboard adds', async () => {
    // The usual codes can fill all eight places that the field allows, which leaves no room for a
    // blank. Hence this short one.
    await LocalPerksMerchantCodes.Create({ ID: 'short', PERKS_ID: String(await idOf(COFFEE)), MERCHANT_CODE: 'K-7' })
    await openPerk('PerksTransaction', COFFEE)
    // The short code exists on this phone only, so the redemption is queued and does not depend on
    // what the server knows.
    goOffline()
    await redeem('k-7 ')
    expect(shown()).toContain('Perk redeemed')
  })

  test('a flash deal counts once, and shows as redeemed everywhere', async () => {
    await openPerk('PerksTransaction', LATTE)
    // The server answers, but with a refusal. That is not a lost answer, so the details must not
    // speak of an unconfirmed redemption, and the member may try again.
    await phone.local('answers', { operation: 'InsertRedeemedPerks', outputs: { Response: false } })
    await redeem()
    expect(popupText()).toContain('could not be redeemed')
    await openPerk('PerksDetails', LATTE)
    expect(shown()).not.toContain('could not confirm')
    await tap('REDEEM')
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], shouldAdvanceTime: true })
    await redeem()
    expect(shown()).toContain('Perk redeemed')
    expect((await phone.calls('InsertRedeemedPerks')).at(-1)).toMatchObject({ TRANSACTION_AMOUNT: 1250.5, CARD_NUMBER: '***' })
    // Five minutes are enough for the receipt's time to run out. RefreshScreen then puts the
    // details in its place, and the poll waits for that navigation.
    await letTimePass(300_000)
    await expect.poll(() => settled().then(screenName)).toBe('PerksDetails')
    expect(shown()).toContain('You have already redeemed this perk.')
    await tap('VIEW POPULAR PERKS')
    await search('latte')
    // One fewer than the 47 that the list shows before anybody redeems the deal here.
    expect(card(LATTE)).toMatch(/^Redeemed.*Redeemed \d\d\/\d\d\/\d{4} \d+:\d\d [AP]M46 LEFT/)
    await goTo('PerksTransaction', { PerkID: await idOf(LATTE) })
    await redeem()
    expect(popupText()).toBe('You have already redeemed this perk.')
  })

  test('the server allows a perk once a day, also from another phone; its refusal leaves no mark', async () => {
    await openPerk('PerksTransaction', COFFEE)
    await redeem()
    // Without its marks and its open changes the phone knows nothing of the first redemption, just
    // like a second phone. Only the server can refuse now.
    await Promise.all([LocalPerksUserRedemptions.DeleteAll(), openChanges.DeleteAll()])
    await openPerk('PerksTransaction', COFFEE)
    await redeem('KAPE-TAL', '30000')
    expect([popupText(), await LocalPerksUserRedemptions.count()]).toEqual([expect.stringContaining('could not be redeemed'), 0])
    await tap('OK')
    // The form is still filled in after the refusal, so a day later the same entries can be
    // submitted as they are.
    await phone.local('clock', { seconds: 86_400 })
    await submit()
    expect(shown()).toContain('Perk redeemed')
  })

  test('yesterday’s redemption does not block a member who comes back to the open app', async () => {
    await openPerk('PerksDetails', COFFEE)
    await tap('REDEEM')
    await redeem()
    await goTo('PerksDetails', { PerkID: await idOf(COFFEE) })
    await perform(OnApplicationResume)
    expect(shown()).toContain('You can avail again tomorrow.')
    // The mark is dropped on resuming, once the server's day has changed; the details screen was
    // not opened again.
    await phone.local('clock', { seconds: 86_400 })
    await perform(OnApplicationResume)
    expect(shown()).not.toContain('You can avail again tomorrow.')
  })

  test('a receipt stays on the screen when the line comes back after midnight, and when it is closed too early', async () => {
    // This is the last second of the day. The perk is redeemed a minute before it, at 23:58:59,
    // and the app resumes a minute after it, at 00:00:59 of the next day.
    const midnight = Date.parse(`${dayOf()}T23:59:59`)
    vi.useFakeTimers({ toFake: ['Date'], now: midnight - 60_000 })
    await perform(OnApplicationResume)
    await openPerk('PerksDetails', COFFEE)
    await tap('REDEEM')
    goOffline()
    await redeem()
    vi.setSystemTime(midnight + 60_000)
    Object.assign(device, { online: true })
    phone.offline = false
    await perform(OnApplicationResume)
    await perform(syncSettled)
    // The queue has been sent, and the mark of the day before is gone. The receipt therefore
    // cannot depend on either of them.
    expect([await LocalPerksTransactions.count(), await LocalPerksUserRedemptions.count()]).toEqual([0, 0])
    expect(shown()).toContain('Perk redeemed')
    // Opening the perk anew reads the kept purchase, which is already made and has time left to be
    // shown, so the receipt comes back instead of an empty form.
    await goTo('PerksTransaction', { PerkID: await idOf(COFFEE) })
    expect(shown()).toContain('Perk redeemed')
  })

  // If the request was lost, the server knows only the second purchase, of ₱60.00. If just the
  // answer was lost, it already has the first, and ₱50.00 is what the receipt must show.
  test.each([
    ['has not', () => phone.loseRequest('InsertRedeemedPerks'), '₱60.00'],
    ['has', () => phone.loseAnswer('InsertRedeemedPerks'), '₱50.00'],
  ])('a flash deal without its answer can be begun anew hours later, if it %s reached the server', async (_, breakCall, redeemed) => {
    const morning = Date.parse(`${dayOf()}T08:00:00`)
    vi.useFakeTimers({ toFake: ['Date'], now: morning })
    const [first, second] = await LocalPerksMerchantCodes.rows({ where: { PERKS_ID: String(await idOf(LATTE)) } })
    await openPerk('PerksTransaction', LATTE)
    await breakCall()
    await redeem(first?.MERCHANT_CODE, '5000')
    // Two hours later the unanswered purchase is too old to be filled in again, so the member gets
    // an empty form and can enter another code and amount.
    vi.setSystemTime(morning + 2 * 3_600_000)
    await perform(OnApplicationResume)
    await openPerk('PerksTransaction', LATTE)
    await redeem(second?.MERCHANT_CODE, '6000')
    // The server has the earlier one, so that is what the member confirms.
    if (popupText()) await tap('OK').then(submit)
    expect(shown()).toMatch(new RegExp(`Perk redeemed.*Amount${redeemed}`))
  })

  test('a member with one card sees it with its status', async () => {
    await signInAs('carla@example.com')
    await openPerk('PerksTransaction', COFFEE)
    expect(shown()).toMatch(/TAVO( \d{4}){4} ?active/)
  })

  test('the second tap of a double tap does not close the receipt', async () => {
    await openPerk('PerksTransaction', COFFEE)
    // Without shouldAdvanceTime the faked clock stands still, so Done cannot become enabled
    // between the two taps by itself.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    await redeem()
    await tap('Done')
    expect(shown()).toContain('Perk redeemed')
    await letTimePass(1000)
    await tap('Done')
    expect(screenName()).toBe('Home')
  })

  test.each([
    ['DATE_END', '2020-01-01 00:00:00', 'This perk is already expired.'],
    ['DATE_START', '2999-01-01 00:00:00', 'This perk has not started yet.'],
  ])('a perk with a %s of %s is refused without a connection too', async (column, time, message) => {
    // A column name cannot be bound like a value, so it is put into the text. There is no WHERE,
    // which gives every perk the same date.
    await debugQuery(`UPDATE LocalPerks SET ${column} = ?`, [time])
    await openPerk('PerksTransaction', COFFEE)
    goOffline()
    await redeem()
    expect([popupText(), await LocalPerksTransactions.count()]).toEqual([message, 0])
  })

  test('codes that are missing on the phone are fetched, or the member hears that they could not be', async () => {
    await LocalPerksMerchantCodes.DeleteAll()
    await openPerk('PerksTransaction', COFFEE)
    // Only the first fetch of the codes fails. The form keeps its entries, so the second submit
    // can succeed without typing.
    await phone.failCall('GET_PERKS_MERCHANT_CODES')
    await redeem()
    expect(popupText()).toContain('code could not be checked')
    await tap('OK')
    await submit()
    expect(shown()).toContain('Perk redeemed')
  })

  test('a redemption at midnight whose answer is lost counts once', async () => {
    const before = await timesRedeemed(COFFEE)
    const { DateTime } = await callServer(GetServerDateTime, {})
    // The distance from the server's present time to 23:59:58 is added to its clock, which leaves
    // two seconds of the day.
    await phone.local('clock', { seconds: secondsBetween(DateTime, `${dayOf(DateTime)} 23:59:58`) })
    await openPerk('PerksTransaction', COFFEE)
    const call = phone.hold('InsertRedeemedPerks')
    await redeem()
    // The call was made before midnight but reaches the server after it, at about 00:00:03, and
    // then its answer is lost. The repeat from the queue must count as the same redemption
    // although the day has changed.
    await phone.local('clock', { seconds: 5 })
    phone.loseAnswer('InsertRedeemedPerks')
    await perform(call.release)
    await perform(() => TriggerOfflineDataSync('REDEEMED_TRANSACTION'))
    expect(await timesRedeemed(COFFEE)).toBe(before + 1)
  })

  // In some cases the server has not heard of the redemption, in others it has stored it and the
  // phone cannot tell. The member gets the receipt in all of them, and the repeat must not add a
  // second one.
  test.each<[string, () => void]>([
    ['no network', goOffline],
    ['a network that carries nothing', () => Object.assign(phone, { offline: true })],
    ['a lost answer', () => phone.loseAnswer('InsertRedeemedPerks')],
    ['a request that gets lost', () => phone.loseRequest('InsertRedeemedPerks')],
    ['a server that fails afterwards', () => phone.failAfterwards('InsertRedeemedPerks')],
    ['a proxy that answers instead', () => phone.failAfterwards('InsertRedeemedPerks', new Response('<html>'))],
  ])('a perk is redeemed with %s, and the server counts it once', async (_, breakLine) => {
    const before = await timesRedeemed(COFFEE)
    await openPerk('PerksTransaction', COFFEE)
    // The line breaks only after the screen has loaded, so the failure hits the redemption and not
    // the reading of the perk.
    breakLine()
    await redeem()
    expect(shown()).toContain('Perk redeemed')
    // Both switches are set back whichever one the case used, or the queue could not be sent.
    phone.offline = false
    device.online = true
    await perform(() => TriggerOfflineDataSync('REDEEMED_TRANSACTION'))
    expect(await timesRedeemed(COFFEE)).toBe(before + 1)
    expect([await LocalPerksTransactions.count(), await LocalPerksUserRedemptions.count()]).toEqual([0, 1])
    expect(shown()).not.toContain('kept on this phone')
  })

  test('on a weak line the queue is tried again without a change of network', async () => {
    await openPerk('PerksTransaction', COFFEE)
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
    // The device still counts as online, so no change of network will start the queue. It has to
    // try again by its own timer.
    phone.offline = true
    await redeem()
    expect(shown()).toContain('kept on this phone')
    phone.offline = false
    await letTimePass(25_000)
    // Still queued after 25 seconds and sent after 30, so the next try lies between the two.
    expect(await LocalPerksTransactions.count()).toBe(1)
    await letTimePass(5000)
    expect(await LocalPerksTransactions.count()).toBe(0)
  })

  const EARBUDS = 'Earbuds at ₱499'

  /** Others redeem the deal until one is left. Returns its merchant code. */
  async function leaveOne(): Promise<string> {
    // The deal has 4 left at the start, so three redemptions leave one. They go straight to the
    // server with other cards, and the phone's own tables keep no trace of them.
    const PERKS_ID = await idOf(EARBUDS)
    const MERCHANT_CODE = (await LocalPerksMerchantCodes.first({ where: { PERKS_ID: String(PERKS_ID) } }))?.MERCHANT_CODE ?? ''
    for (const CARD_NUMBER of ['5888010020262015', '5888010020263012', '5888010020264010']) {
      const purchase = { PERKS_ID, MERCHANT_CODE, TRANSACTION_AMOUNT: 499, CARD_NUMBER }
      await callServer(InsertRedeemedPerks, { ...InsertRedeemedPerks.inputs(), ...purchase })
    }
    return MERCHANT_CODE
  }

  test('a flash deal is confirmed as the server has it, after two tries without an answer', async () => {
    const morning = Date.parse(`${dayOf()}T08:00:00`)
    const code = await leaveOne()
    // The index serves as the hour: ₱500.00 is sent at 8:00 and ₱600.00 at 9:00. Both answers are
    // lost, and the first try has already taken the last one.
    for (const [hours, amount] of ['50000', '60000'].entries()) {
      vi.useFakeTimers({ toFake: ['Date'], now: morning + hours * 3_600_000 })
      await openPerk('PerksTransaction', EARBUDS)
      phone.loseAnswer('InsertRedeemedPerks')
      await redeem(code, amount)
      expect(popupText()).toContain('We could not confirm')
      await tap('OK')
    }
    // This repeats the ₱600.00, which the server refuses because it holds the earlier purchase.
    // The submit after it confirms that one, with ₱500.00.
    await submit()
    expect(popupText()).toContain('could not be redeemed')
    await tap('OK')
    await submit()
    expect(shown()).toMatch(/Perk redeemed.*Amount₱500.00/)
  })

  test('a flash deal is never queued; a repeat after a lost answer gets even the last one', async () => {
    const code = await leaveOne()
    await openPerk('PerksDetails', EARBUDS)
    await tap('REDEEM')
    // The device still reports a network, so the screen stays open and the redemption is
    // attempted. An ordinary perk would now be queued; a flash deal is not.
    phone.offline = true
    await redeem(code)
    expect(popupText()).toContain('You are currently offline.')
    await tap('OK')
    phone.offline = false
    phone.loseAnswer('InsertRedeemedPerks')
    await submit()
    expect(popupText()).toContain('We could not confirm')
    // A lost answer must leave neither a queued redemption nor a mark, since the phone does not
    // know the outcome.
    expect([await LocalPerksTransactions.count(), await LocalPerksUserRedemptions.count()]).toEqual([0, 0])
    await tap('OK')
    await tap('Close')
    expect([screenName(), shown()]).toEqual(['PerksDetails', expect.stringContaining('Tap REDEEM again')])
    await tap('REDEEM')
    // Nothing is typed here: the form has been filled from the purchase that was kept when its
    // answer was lost.
    await submit()
    // The last one is counted once, although the request reached the server twice; a second count
    // would make it 51.
    expect([shown(), await timesRedeemed(EARBUDS)]).toEqual([expect.stringContaining('Perk redeemed'), 50])
  })

  test('an answer that comes after the member has left is still stored and told', async () => {
    await openPerk('PerksTransaction', COFFEE)
    const answer = phone.hold('InsertRedeemedPerks')
    await redeem()
    // The member leaves while the call is still held. The task outlives its screen, so the outcome
    // is told as a message and not as a receipt.
    await goTo('PerksDetails', { PerkID: await idOf(COFFEE) })
    await perform(answer.release)
    expect(currentFeedback()?.text).toContain('You have redeemed')
    expect(shown()).toContain('You can avail again tomorrow.')
    // The next day has removed the mark.
    await perform(() => LocalPerksUserRedemptions.DeleteAll())
    // With the mark gone the perk can be redeemed again. The kept purchase was answered, so it
    // must not be shown as unconfirmed.
    expect(control('REDEEM')).toHaveProperty('disabled', false)
    expect(shown()).not.toContain('could not confirm')
  })

  // The member is signed in, so an empty list of cards leads to a notice. The prompt to sign in is
  // for a user id of 0.
  test('cards that have not arrived are not taken for a guest’s', async () => {
    await LocalLastLoggedInCards.DeleteAll()
    await openPerk('PerksTransaction', COFFEE)
    await redeem()
    expect(popupText()).toBe('There is no card on this phone yet.')
  })

  test('every sample perk has codes that can be typed', async () => {
    const codes = await LocalPerksMerchantCodes.rows({ limit: 0 })
    // The pattern matches what the merchant code field lets through, in capitals. A sample code
    // with other characters or more than eight could not be entered at all.
    expect(codes.filter(({ MERCHANT_CODE }) => !/^[A-Z0-9- ]{1,8}$/.test(MERCHANT_CODE))).toEqual([])
  })
})
