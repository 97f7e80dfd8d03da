import { test } from 'vitest'
import { arriveAt, button, memberPhone, newPhone, submitLogin } from './harness/browser'
import { deferred } from './harness/calls'
import { openMail } from './harness/steps'

test('an app that is killed during a change of address learns the new one, and the mailed link works on another phone', async () => {
  const { page, context, visit } = await memberPhone('ana@example.com', '/RiROZAd2/ChangeEmail')
  const address = 'ana.reyes@example.com'
  // The field drops the blank at the end.
  await page.getByLabel('New email address', { exact: true }).click()
  await page.keyboard.type(`${address} `)
  await page.getByLabel('New email address again').fill(address)
  await page.getByRole('checkbox').check()

  const changed = deferred()
  await context.route('**/ActionChangeEmail', route => route.fetch().then(changed.resolve), { times: 1 })
  await button(page, 'Save changes').click()
  await changed.promise
  await visit('/RiROZAd2/LoginDetails')
  await page.getByText(`You now sign in with ${address}.`).waitFor()

  const other = await newPhone()
  await openMail('CEMAILConfirmation')(other)
  await other.page.getByText('Change email address successful.').waitFor()
  await button(other.page, 'OK').click()
  await arriveAt(other.page, 'Login')
  await submitLogin(other, address)
  await arriveAt(other.page, 'Home')
})
