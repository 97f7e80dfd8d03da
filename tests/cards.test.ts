import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { samplePage } from './harness/browser'

async function open(block: string, cards = 'several'): Promise<Page> {
  const page = await samplePage('cards', { block, cards })
  await page
    .getByText(/5888 0|no card/)
    .first()
    .waitFor()
  return page
}

/** The elements whose content overflows. */
const bursting = (page: Page) =>
  page
    .locator('ion-content > div :not(.for-readers, ion-toggle *:not([class*=card]))')
    .evaluateAll(elements =>
      elements
        .filter(it => it.clientWidth > 0 && (it.scrollWidth > it.clientWidth + 1 || it.scrollHeight > it.clientHeight + 4))
        .map(it => `${it.className}: ${it.textContent}`),
    )

test.each([
  ['account', 'several'],
  ['account', 'expired'],
  ['account', 'none'],
  ['perk', 'several'],
  ['perk', 'none'],
  ['profile', 'several'],
  ['download', 'several'],
  ['transfer', 'several'],
])('the %s page fits on narrow phones and with large type, cards: %s', async (block, cards) => {
  const page = await open(block, cards)
  const closed = page.locator('[aria-expanded=false]')
  if (await closed.count()) await closed.click()
  for (const [width, type] of [
    [390, 100],
    [320, 100],
    [320, 200],
  ] as const) {
    await page.setViewportSize({ width, height: 640 })
    await page.addStyleTag({ content: `html { font-size: ${type}% }` })
    expect(await bursting(page), `${width} px, ${type} %`).toEqual([])
  }
})

test('the picture belongs to what is tapped in a header, not in a list to choose from', async () => {
  const picture = (page: Page) => page.locator('li [class*=cardPicture]').nth(1)
  const header = await open('history')
  await header.locator('[aria-expanded]').click()
  await picture(header).click({ force: true })
  await header.getByText(/^5888000120262021 2/).waitFor()

  const list = await open('block')
  await picture(list).click()
  expect(await list.locator('output').textContent()).toBe('')
  await list.getByText('5888 0001 2026 2021').click()
  await list.getByText('BEN S CRUZ 5888000120262021 false').waitFor()
})
