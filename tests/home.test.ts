/*
 * Drives the app in a browser through what Home has to withstand: a first visit, a restart, a dead
 * network, a full disk, a flash deal and a due reminder. A test gets a phone from the harness,
 * then prepares the server through `local` or the browser through routes and patches, before the
 * step that should meet that state. Results are read from the page and, through `query`, from the
 * phone's own tables. Storage and calls go on in the background, so stored values are polled where
 * they may arrive late.
 */
import { expect, test } from 'vitest'
import { button, catalogueStored, cutOff, hold, local, memberPhone, newPhone, type Phone } from './harness/browser'
import { deferred } from './harness/calls'

/** A member's first Home, once the tutorial is skipped. */
async function firstHome(email: string): Promise<Phone> {
  const phone = await memberPhone(email, '/RiROZAd2/UnverifiedHome', { firstVisit: true })
  await catalogueStored(phone)
  await button(phone.page, 'Home').click()
  await button(phone.page, 'Skip').click()
  return phone
}

/** The texts of the lists, once each coupon has its picture. */
async function lists({ page }: Phone): Promise<string[]> {
  // `all()` takes the coupons present at this moment and does not wait for more, so callers first
  // wait for a text or heading of the lists. Each coupon is scrolled into view before its picture
  // is awaited.
  for (const coupon of await page.locator('ion-content li').all()) {
    await coupon.scrollIntoViewIfNeeded()
    await coupon.locator('[class*=couponImage] img').waitFor()
  }
  return page.locator('ion-content section').allInnerTexts()
}

test('Home is drawn from the last run while the database opens, but not once that member has left', async () => {
  const phone = await memberPhone('ben@example.com')
  const { page, context, visit } = phone
  const previews = () =>
    page.evaluate(async () => {
      // Reads the file from the browser's private file system. An empty file gives an empty
      // string, which satisfies neither poll below; a file without Home lists counts as 0.
      const file = await (await navigator.storage.getDirectory()).getFileHandle('previews')
      const text = await (await file.getFile()).text()
      return text && (JSON.parse(text).values['Home lists']?.LocalPicksForYou.length ?? 0)
    })
  await expect.poll(previews).toBeGreaterThan(0)

  const opened = deferred()
  // The route has to stand before `visit()`. While the WebAssembly file is held back the database
  // cannot open, so the heading awaited next can only come from the previews.
  await context.route('**/*.wasm', route => opened.promise.then(() => route.continue()))
  await visit()
  await page.getByText('Picks For You').waitFor()
  opened.resolve()

  await button(page, 'Account').click()
  await button(page, 'Logout').click()
  await expect.poll(previews).toBe(0)
})

test('the app starts though the previews of the last run never arrive', async () => {
  const { page, context, visit } = await memberPhone('ben@example.com')
  await page.getByText('Picks For You').waitFor()
  await context.addInitScript(() => {
    // The promise stays pending instead of rejecting, so the start-up meets a wait without end,
    // not an error it could catch. Init scripts run from the next page load on, which is the
    // `visit()` below.
    StorageManager.prototype.getDirectory = () => new Promise(() => {})
  })
  await visit()
  await page.getByText('Picks For You').waitFor()
})

test('a full disk at a checkpoint raises no error in the worker, which would fail every waiting call', async () => {
  const { page, query } = await memberPhone('ben@example.com')
  await page.getByText('Picks For You').waitFor()
  // Not awaited here, because it resolves only after a write has failed, and the DELETE below is
  // what leads to that write.
  const uncaught = page.workers()[0]?.evaluate(
    () =>
      new Promise<string[]>(resolve => {
        const errors: string[] = []
        self.addEventListener('error', ({ message }) => errors.push(message))
        const files = Reflect.get(self, 'FileSystemSyncAccessHandle').prototype
        const { write } = files
        // Picks writes by size and position: 32,768 bytes at 36,864 leave a remainder of 4,096 and
        // fail, while the same size at 40,960 leaves 8,192 and goes through.
        files.write = function (bytes: Uint8Array, options: { at: number }) {
          // The log's pages have a header each, so only the database's own begin here.
          if (bytes.length !== 32_768 || options.at % 32_768 !== 4096) return write.call(this, bytes, options)
          // The timer runs after the task that throws, so an error left uncaught there is already
          // in the list when it resolves.
          setTimeout(() => resolve(errors))
          throw new DOMException('The disk is full.', 'QuotaExceededError')
        }
      }),
  )
  await query('DELETE FROM LocalAppTutorial')
  expect(await uncaught).toEqual([])
})

test('a member who comes back finds Home filled, though no call gets through', async () => {
  // One failed step must not stop the rest of the start-up.
  await local('answers', { operation: 'Func_GetSiteProperties', error: {} })
  const phone = await firstHome('ben@example.com')
  const { page, context, query, visit } = phone
  // Waits for at least one targeted coupon in the table, so that the lists remembered as `before`
  // are not taken too early.
  await expect.poll(() => query('SELECT COUNT(*) FROM LocalCoupons WHERE HAS_TARGETTED')).not.toEqual([[0]])
  await page.getByText('A free dessert with dinner').first().waitFor()
  const before = await lists(phone)
  expect(before.map(text => text.split('\n')[0])).toEqual(['Picks For You', 'Latest Offers', 'Featured Coupons'])
  await cutOff(context)
  await visit()
  await page.getByRole('heading', { name: 'Picks For You' }).waitFor()
  expect(await lists(phone)).toEqual(before)
  expect(await page.locator('.swiper img').count()).toBeGreaterThan(0)
  expect(await page.locator('#app > [aria-live] button').count()).toBe(0)
})

test('a guest is shown around once, and sees the catalogue arrive', async () => {
  await local('answers', { operation: 'GetFlashDeal', outputs: { Success: false }, times: 9 })
  const phone = await newPhone(cutOff)
  await button(phone.page, 'Login').waitFor()
  // Leaving the app first means that none of its calls runs while the routes are swapped. The
  // holds come after `unrouteAll`, and before the visit whose calls they keep.
  await phone.page.goto('about:blank')
  await phone.context.unrouteAll()
  const [coupons, pictures] = [await hold(phone, 'GET_ALL_COUPON_INFO'), await hold(phone, 'GET_COUPON_MAIN_IMG')]
  await phone.visit()
  const { page, query } = phone
  await page.getByText('Skip and look around').click()
  await page.getByRole('button', { name: 'Next' }).click()
  await page.getByRole('button', { name: 'Skip' }).click()
  await page.getByText('Your coupons and offers appear here').waitFor()
  coupons.release()
  await page.getByRole('heading', { name: 'Featured Coupons' }).waitFor()
  // The coupons are drawn while their pictures are still held, so the text does not wait for the
  // images.
  expect(await page.locator('[class*=couponImage] img').count()).toBe(0)
  pictures.release()
  await lists(phone)
  await page.getByRole('button', { name: 'Account' }).click()
  await page.waitForURL('**/RiROZAd2/UnverifiedHome')
  await page.getByRole('button', { name: 'Home' }).click()
  await page.locator('ion-content li button').first().click()
  await page.waitForURL('**/RiROZAd2/Offers')
  await page.goBack()
  await page.locator('ion-content li button').last().click()
  await page.waitForURL('**/RiROZAd2/Coupons')
  // Home was opened more than once, yet the tutorial left a single row.
  expect(await query('SELECT Description FROM LocalAppTutorial')).toEqual([['HOME']])
})

test('the flash deal counts down on the server’s clock, is for members, and ends', async () => {
  const phone = await newPhone()
  const { page, query, visit } = phone
  await catalogueStored(phone)
  await query("INSERT INTO LocalAppTutorial (Description) VALUES ('HOME')")
  const PERKS_ID = (await query('SELECT PERKS_ID FROM LocalPerks'))[0]?.[0]
  // The server's two times are five seconds apart, hence 00:00:05 below. Measured by the browser's
  // own date, the deal would have ended long ago.
  const times = { SERVER_DATE: '2020-02-28 23:59:50', DATE_END: '2020-02-28 23:59:55' }
  const ActiveFlashDeal = { PERKS_ID, HEADLINE: 'Ice cream at ₱9', TYPE: 2, ...times }
  await local('answers', { operation: 'GetFlashDeal', outputs: { Success: true, ActiveFlashDeal }, times: 9 })
  await page.clock.install()
  // A page's clock can only be paused at a later time, so the target lies a minute ahead.
  await page.clock.pauseAt(Date.now() + 60_000)
  await page.getByText('Skip and look around').click()
  const deal = page.getByRole('dialog', { name: 'Ice cream at ₱9' })
  await deal.getByText('00:00:05').waitFor()
  await page.clock.runFor(1000)
  await deal.getByText('00:00:04').waitFor()
  await deal.getByRole('button', { name: 'Redeem' }).click()
  await page.getByRole('dialog', { name: 'Unlock exclusive features' }).getByRole('button', { name: 'Close' }).click()
  // With the second above, seven seconds have now run, two more than the deal had.
  await page.clock.runFor(6000)
  await page.clock.resume()
  await deal.getByText('Time’s up').waitFor()
  expect(await deal.getByRole('button').count()).toBe(1)
  await deal.getByRole('button', { name: 'Close' }).click()
  // It comes once for each start of the app.
  const asked = page.waitForResponse('**/DataActionGetFlashDeal')
  await page.getByRole('button', { name: 'Home' }).click()
  // Without the finished answer, a missing dialog could merely mean that the call was still under
  // way.
  await (await asked).finished()
  expect(await query('SELECT Flag FROM LocalFlashDealFlag')).toEqual([])
  expect(await deal.count()).toBe(0)
  await visit('/RiROZAd2/Home')
  await deal.waitFor()
})

test('a reminder arrives when it is due, and opens its screen', async () => {
  const phone = await firstHome('ana@example.com')
  const { page, query } = phone
  await expect.poll(() => query('SELECT NotifNearlyExpiredSavedCoupo FROM LocalPNotifHome')).toEqual([[1]])
  // Eight days are 691,200 seconds. The clock moves only after the reminder's row is stored.
  await local('clock', { seconds: 8 * 86_400 })
  await page.getByText(/There are \d+ TAVO Exclusive offers available at +Orla Tala/).click()
  await page.waitForURL('**/RiROZAd2/Offers')
  // The other one waits until it is tapped.
  await page.getByText(/You have \d+ coupons you can use at Orla Tala/).click()
  await page.waitForURL('**/RiROZAd2/Coupons')
})
