/*
 * Drives the app in a browser page as a signed-in member, and checks the card's code and the
 * transfer of points. Each test takes its own phone from `memberPhone` and works through visible
 * labels and texts. Where timing matters, a test holds a request back, keeps the database busy or
 * polls until the expected state appears.
 */
import { expect, test } from 'vitest'
import { scan } from './harness/barcodes'
import { arriveAt, button, hold, latestCode, memberPhone, outbox } from './harness/browser'

test('the card is there before the server answers, and a till reads its code from the screen, also after a reload', async () => {
  const phone = await memberPhone('ben@example.com', '/RiROZAd2/CardDetails')
  const { page } = phone
  // Each attempt takes a new screenshot, because the code may be drawn a little later. The result
  // is a list, so an empty one means that no code is visible.
  const readCode = () => expect.poll(async () => scan(await page.screenshot(), 'QRCode'))
  const hint = page.getByText('Double tap the card')

  // Held before the card is opened, so that the waiting text stays up until `release`.
  const request = await hold(phone, 'SecurityKey')
  await button(page, 'Show card').click()
  await hint.dblclick()
  await page.getByText('Getting your QR code').waitFor()
  // The wait begins before the release and is awaited only later; otherwise the answer could
  // arrive before anything listens for it.
  const answer = page.waitForResponse('**/ActionSecurityKey')
  request.release()
  const code = (await (await answer).json()).outputs.SecurityKey_Result
  await readCode().toEqual([code])

  await page.reload()
  await hint.waitFor()
  // A page that is still loading shows no code either, so this check means something only after
  // the hint has appeared.
  await readCode().toEqual([])
  await hint.dblclick()
  await readCode().toEqual([code])
  expect(page.url()).toMatch(/\/VCscreen$/)

  // The older screen's turning logo must not spoil its code.
  await phone.visit('/RiROZAd2/VCscreenOld')
  await button(page, 'Choose a card').click()
  await page.getByText('5888 0001 2026 2021').click()
  await page.getByText('BEN S CRUZ').and(page.locator('[class*=_name_]')).click()
  await readCode().toEqual(['5888000120262021|BEN S CRUZ'])
})

test('points can be transferred before the form has shown the card, because the database is busy', async () => {
  const { page, query } = await memberPhone('ben@example.com', '/RiROZAd2/CardDetails')
  await button(page, 'Points Transfer').waitFor()
  // Not awaited on purpose: counting twelve million generated rows has to go on while the form is
  // filled in.
  void query('WITH RECURSIVE list(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM list WHERE n < 12000000) SELECT COUNT(*) FROM list')
  await button(page, 'Points Transfer').click()
  await page.getByLabel('Card number').fill('5888000120262021')
  await page.getByLabel('Name on card').fill('Ben S Cruz')
  await page.getByLabel('Points to transfer').fill('100')
  await button(page, 'Transfer points').click()
  await arriveAt(page, 'PTOTP')
})

test('a transfer changes both balances and both histories, and a long history grows as it is scrolled', async () => {
  const { page } = await memberPhone('ben@example.com', '/RiROZAd2/CardDetails')
  await button(page, 'Points Transfer').click()
  await page.getByLabel('Card number').pressSequentially('5888000120262021')
  await page.getByLabel('Name on card').fill('Ben S Cruz')
  await page.getByLabel('Points to transfer').pressSequentially('112.4')
  // The double clicks here and on Confirm must not transfer twice; the single mail expected below
  // checks that.
  await button(page, 'Transfer points').dblclick()
  await arriveAt(page, 'PTOTP')
  // The code is requested before `PTOTP` opens, so it can be looked up once that screen is there.
  await page.getByLabel('Six-digit code').fill(await latestCode())
  await button(page, 'Confirm').dblclick()
  await page.getByText('You have successfully transferred 112.40 points').waitFor()
  await button(page, 'OK').click()
  await expect.poll(async () => (await outbox()).filter(({ subject }) => subject === 'Successful Points Transfer')).toHaveLength(1)

  await button(page, 'Back').click()
  await page.getByText('500.00', { exact: true }).waitFor()
  await button(page, 'Points Summary').click()
  await page.getByText('(112.40 PTS)').waitFor()
  await page.getByText('5888 0100 2026 2015').click()
  await page.getByRole('button', { name: '5888 0001 2026 2021' }).click()
  // The receiving card shows the points without brackets. Without `exact`, the sending card's
  // '(112.40 PTS)' would match too, and the change of card would go unchecked.
  await page.getByText('112.40 PTS', { exact: true }).waitFor()

  await page.locator('ion-segment-button', { hasText: 'Earning' }).click()
  const rows = page.getByText('Earned at')
  await expect
    .poll(async () => {
      // The locator is evaluated anew on each attempt, so this scrolls to the last row loaded so
      // far and makes the list fetch more.
      await rows.last().scrollIntoViewIfNeeded()
      return rows.count()
    })
    .toBeGreaterThan(60)
})
