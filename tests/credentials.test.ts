import { test } from 'vitest'
import { arriveAt, button, memberPhone, newPhone, outbox, submitLogin } from './harness/browser'
import { deferred } from './harness/calls'

test('an app that is killed during a change of address learns the new one, and the mailed link works on another phone', async () => {
  const { page, context, visit } = await memberPhone('ana@example.com', '/RiROZAd2/ChangeEmail')
  const address = 'ana.reyes@example.com'
  async function save() {
    // The field drops the blank at the end.
    await page.getByLabel('New email address', { exact: true }).clear()
    await page.keyboard.type(`${address} `)
    await page.getByLabel('New email address again').fill(address)
    await page.getByRole('checkbox').check()
    await button(page, 'Save changes').click()
  }

  const changed = deferred()
  await context.route('**/ActionChangeEmail', route => route.fetch().then(changed.resolve), { times: 1 })
  await save()
  await changed.promise
  await visit('/RiROZAd2/LoginDetails')
  await page.getByText(address).click()
  await save()
  await page.getByText('Change email address successful.').waitFor()

  const other = await newPhone()
  await other.visit((await outbox()).find(({ link }) => link?.includes('CEMAILConfirmation'))?.link)
  await other.page.getByText('Change email address successful.').waitFor()
  await button(other.page, 'OK').click()
  await arriveAt(other.page, 'Login')
  await submitLogin(other, address)
  await arriveAt(other.page, 'Home')
})
