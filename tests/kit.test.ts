import { expect, test } from 'vitest'
import { button, samplePage } from './harness/browser'

test('a switch shows what the screen holds, also after a refusal, and a section opens at a tap', async () => {
  const page = await samplePage('kit')
  const isOn = (name: string) => page.getByRole('switch', { name }).isChecked()
  await page.getByRole('switch', { name: 'Reminders' }).click()
  await page.getByRole('switch', { name: 'Always refused' }).click()
  await page.getByText('Refused', { exact: true }).waitFor()
  await expect.poll(() => Promise.all([isOn('Reminders'), isOn('Always refused')])).toEqual([true, false])
  expect(await page.getByText('Together with the card.').isVisible()).toBe(false)
  await button(page, 'When do they expire?').click()
  await page.getByText('Together with the card.').waitFor()
})

test('a list grows only when it is scrolled, up to its end, and can be searched', async () => {
  const page = await samplePage('kit')
  const rows = page.getByRole('listitem')
  await page.locator('ion-segment-button', { hasText: 'List' }).click()
  await expect.poll(() => rows.count()).toBe(20)
  await expect
    .poll(async () => {
      await page.mouse.move(200, 500)
      await page.mouse.wheel(0, 300)
      return rows.count()
    })
    .toBe(45)
  await page.getByRole('searchbox').fill('Row 4')
  await page.keyboard.press('Enter')
  await expect.poll(() => rows.count()).toBe(7)
  await button(page, 'Clear the search').click()
  await expect.poll(() => rows.count()).toBe(45)
})

test('a page over a form keeps what was typed', async () => {
  const page = await samplePage('kit')
  await page.getByLabel('Note').fill('Hello')
  await page.getByRole('button', { name: 'Terms' }).click()
  await page.getByRole('dialog', { name: 'Terms' }).getByRole('button', { name: 'Back' }).click()
  expect(await page.getByLabel('Note').inputValue()).toBe('Hello')
})

test('an empty date field says so, as phones draw nothing in it', async () => {
  const page = await samplePage('kit')
  const birthday = page.getByLabel('Birthday')
  const field = page.locator('div', { has: birthday }).last()
  const isAsked = () => field.getByText('Please choose').isVisible()
  await birthday.waitFor()
  expect(await isAsked()).toBe(true)
  await birthday.fill('1990-05-17')
  expect(await isAsked()).toBe(false)
})
