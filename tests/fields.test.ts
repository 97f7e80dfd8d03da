import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { samplePage } from './harness/browser'

async function openFields() {
  const page = await samplePage('fields', {}, { permissions: ['clipboard-read', 'clipboard-write'] })
  const field = (name: string) => page.getByRole('textbox', { name, exact: true })
  /** What the screen's variable holds. */
  const held = (name: string) => page.evaluate(name => (window as unknown as { screen: Record<string, unknown> }).screen[name], name)
  return { page, context: page.context(), field, held }
}

/** The text with a bar where the caret stands. */
const shown = (field: Locator) =>
  field.evaluate(
    (input: HTMLInputElement) => `${input.value.slice(0, input.selectionStart ?? 0)}|${input.value.slice(input.selectionStart ?? 0)}`,
  )

test('a card number is grouped while it is typed, corrected in the middle and pasted', async () => {
  const { page, field, held } = await openFields()
  const card = field('Card number')
  await card.pressSequentially('12a34 5678')
  for (const key of ['ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'Backspace', '9', '9']) await page.keyboard.press(key)
  expect(await shown(card)).toBe('1239 9|567 8')
  await page.keyboard.press('Delete')
  expect(await shown(card)).toBe('1239 9|678')
  expect(await held('CardNumber')).toBe('1239 9678')
  await page.evaluate(() => navigator.clipboard.writeText('Card: 3782-822463-10005.'))
  await page.keyboard.press('ControlOrMeta+a')
  await page.keyboard.press('ControlOrMeta+v')
  expect(await shown(card)).toBe('3782 822463 10005|')
  expect(await held('CardNumber')).toBe('3782 822463 10005')
})

test('a refused character changes neither the field nor the caret', async () => {
  const { page, field, held } = await openFields()
  const name = field('Name on card')
  await name.pressSequentially('ana cruz')
  for (const key of ['Home', 'ArrowRight', "'", 'n']) await page.keyboard.press(key)
  expect(await shown(name)).toBe('AN|NA CRUZ')
  expect(await held('CardName')).toBe('ANNA CRUZ')
})

test('a keyboard that composes whole words is left alone until the word is done', async () => {
  const { page, context, field, held } = await openFields()
  const name = field('Name on card')
  await name.focus()
  const keyboard = await context.newCDPSession(page)
  for (const text of ['a', 'an', 'ana'])
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
  expect([await name.inputValue(), await held('CardName')]).toEqual(['ana', 'ANA'])
  await keyboard.send('Input.insertText', { text: "ana'" })
  expect([await shown(name), await held('CardName')]).toEqual(['ANA|', 'ANA'])
})

test('a password is shown and hidden again without losing the place or the keyboard', async () => {
  const { page, field } = await openFields()
  const password = page.getByLabel('New password', { exact: true })
  await password.pressSequentially('Orla')
  await page.keyboard.press('ArrowLeft')
  await page.getByRole('button', { name: 'Show New password' }).click()
  await page.keyboard.press('-')
  expect(await shown(field('New password'))).toBe('Orl-|a')
  await page.getByRole('button', { name: 'Show New password' }).click()
  expect(await password.getAttribute('type')).toBe('password')
})

test('a question chosen in one list is gone from the others, and another question empties its own answer', async () => {
  const { page } = await openFields()
  const offered = (position: number) => page.getByLabel(`Question ${position}`).locator('option').count()
  const answers = () => Promise.all([1, 2].map(position => page.getByLabel(`Answer ${position}`, { exact: true }).inputValue()))
  for (const position of [1, 2]) {
    await page.getByLabel(`Question ${position}`).selectOption({ index: 1 })
    await page.getByLabel(`Answer ${position}`, { exact: true }).fill('Bruno')
  }
  expect(await Promise.all([offered(1), offered(2), offered(3)])).toEqual([4, 4, 3])
  await page.getByLabel('Question 1').selectOption('')
  expect(await offered(3)).toBe(4)
  expect(await answers()).toEqual(['', 'Bruno'])
})
