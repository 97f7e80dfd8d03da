import type { Page } from 'playwright-core'
import { expect, test, vi } from 'vitest'
import { samplePage } from './harness/browser'

/** Moves a finger over the page, as the browser itself reports it. */
async function drag(page: Page, from: [number, number], to: [number, number]): Promise<void> {
  const browser = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints })
  const [x, y] = from
  await touch('touchStart', { x, y })
  for (let step = 1; step <= 15; step++) {
    await touch('touchMove', { x: x + ((to[0] - x) * step) / 15, y: y + ((to[1] - y) * step) / 15 })
    await page.evaluate(() => new Promise(requestAnimationFrame))
  }
  await touch('touchEnd')
}

test('the menu opens by its button or a finger from the side, closes again, and shows who is signed in', async () => {
  const page = await samplePage('frame')
  const menu = page.getByRole('dialog', { name: 'Menu' })
  await page.getByRole('button', { name: 'Menu' }).click()
  await menu.getByText('Username').waitFor()
  await page.keyboard.press('Escape')
  await menu.waitFor({ state: 'detached' })
  await drag(page, [10, 400], [230, 410])
  await menu.getByText('Username').waitFor()
  await drag(page, [250, 400], [40, 410])
  await menu.waitFor({ state: 'detached' })
  // A short swipe does not open the menu, and neither does a swipe that starts in the middle.
  await drag(page, [10, 400], [90, 400])
  await drag(page, [150, 400], [380, 400])
  expect(await menu.count()).toBe(0)
})

test('on other screens the same control goes back, and so does a finger from the side', async () => {
  const page = await samplePage('frame')
  const title = page.getByRole('heading', { name: 'Perks', exact: true })
  for (const back of [() => page.getByRole('button', { name: 'Back' }).click(), () => drag(page, [10, 400], [200, 400])]) {
    await page.getByRole('button', { name: 'Near you' }).click()
    await page.getByRole('heading', { name: 'Perks near you' }).waitFor()
    await back()
    await title.waitFor()
  }
})

test('pulling the content down refreshes it', async () => {
  const page = await samplePage('frame')
  await page.getByText('refreshed 0 times').waitFor()
  // The gesture's code loads a moment after the screen.
  await vi.waitFor(async () => {
    await drag(page, [200, 150], [200, 400])
    await page.getByText(/refreshed [1-9] times/).waitFor({ timeout: 1000 })
  }, 45_000)
})
