import { expect } from 'vitest'
import { button, outbox, type Phone, submitLogin } from './browser'

/** What a person does on a phone, as steps that can be put in a row. */

export type Step = (phone: Phone) => Promise<unknown>

export const inOrder =
  (...steps: Step[]): Step =>
  async phone => {
    for (const step of steps) await step(phone)
  }

/** Taps these buttons, one after the other. A text must be the whole name; a pattern takes the first button that matches. */
export const tap =
  (...names: (string | RegExp)[]): Step =>
  async ({ page }) => {
    for (const name of names) await (typeof name === 'string' ? button(page, name) : page.getByRole('button', { name }).first()).click()
  }

export const openTab =
  (name: string): Step =>
  ({ page }) =>
    page.getByRole('navigation').getByRole('button', { name, exact: true }).click()

/** Taps a text that is no button, such as a tab or an option. */
export const choose =
  (text: string): Step =>
  ({ page }) =>
    page.locator('label, [role=tab]:not(ion-segment-button *), ion-segment-button', { hasText: text }).first().click()

/** Fills in the fields with these labels. */
export const fill =
  (fields: Record<string, string>): Step =>
  async ({ page }) => {
    for (const [label, text] of Object.entries(fields)) await page.getByLabel(label, { exact: true }).fill(text)
  }

export const agree: Step = ({ page }) => page.getByRole('checkbox').last().check()

export const see =
  (text: string): Step =>
  ({ page }) =>
    page.getByText(text).filter({ visible: true }).first().waitFor()

const enteredCodes = new WeakMap<Phone, number>()

/** Waits for a text message that this phone has not read yet, and confirms its code. */
export const enterCode: Step = async phone => {
  const codes = async () => (await outbox()).flatMap(({ code }) => code || [])
  await expect.poll(async () => (await codes()).length).toBeGreaterThan(enteredCodes.get(phone) ?? 0)
  const all = await codes()
  enteredCodes.set(phone, all.length)
  await inOrder(fill({ 'Six-digit code': all.at(-1) as string }), tap('Confirm'))(phone)
}

/** Opens the last mailed link that contains this text. */
export const openMail =
  (text: string): Step =>
  async ({ visit }) => {
    const find = async () => (await outbox()).findLast(({ link }) => link?.includes(text))?.link
    await expect.poll(find).toBeDefined()
    await visit(await find())
  }

export const signIn =
  (email: string, password?: string): Step =>
  phone =>
    submitLogin(phone, email, password)

export const answerQuestions: Step = async ({ page }) => {
  for (const at of [1, 2, 3]) {
    await page.getByRole('combobox', { name: `Question ${at}` }).selectOption({ index: at })
    await page.getByRole('textbox', { name: `Answer ${at}` }).fill('Mangosteen')
  }
}

/** Taps Redeem on the coupon's card that is in view. */
export const redeemCoupon: Step = ({ page }) => page.locator('.swiper-slide-active').getByRole('button', { name: 'Redeem' }).click()
