import { cardsToRegister } from '@server/registration/sampleCards'
import { expect, test } from 'vitest'
import { arriveAt, atLogin, button, latestCode, local, outbox, submitLogin } from './harness/browser'

test('a card holder registers, activates the account, forgets the password and signs in with a new one', async () => {
  const { number } = cardsToRegister.byCode
  const email = 'fe@example.com'
  const phone = await atLogin()
  const { page, visit } = phone
  const box = (name: string) => page.getByRole('textbox', { name, exact: true })
  const openMailedLink = async () => visit((await outbox()).findLast(({ link }) => link)?.link)

  await button(page, 'Register').click()
  await box('Card number').pressSequentially(number)
  await button(page, 'CONTINUE').click()
  await box('Name on card').fill('Fe A Navarro')
  await button(page, 'Next').click()
  await expect.poll(latestCode).not.toBe('')
  await box('Six-digit code').fill(await latestCode())
  await button(page, 'Confirm').click()

  await page.getByText('09/05/1995').waitFor()
  await button(page, 'NEXT').click()
  await box('Email address').and(page.locator(':focus')).fill(email)
  await box('Password').fill('First-2026')
  await page.getByText('strong').waitFor()
  await box('Password again').fill('First-2026')
  await button(page, 'Privacy Policy').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Back' }).click()
  await page.getByRole('checkbox').check()
  await button(page, 'NEXT').click()
  await button(page, 'YES').click()
  await button(page, 'OK').click()
  await arriveAt(page, 'Login')
  await openMailedLink()

  await button(page, 'Forgot password?').click()
  await arriveAt(page, 'ForgotPasswordStep1')
  await box('Email address').fill(email)
  await button(page, 'Submit').click()
  await button(page, 'OK').click()
  await page.getByText('Reset Link').click()
  await button(page, 'OK').click()
  await openMailedLink()
  await button(page, 'OK').click()
  await box('New Password').fill('Second-2027')
  await box('Confirm New Password').fill('Second-2027')
  await button(page, 'Submit').click()
  await button(page, 'OK').click()
  await arriveAt(page, 'Login')
  await submitLogin(phone, email, 'Second-2027')
  await arriveAt(page, 'LoginValidationStage3')
  expect(JSON.stringify(await local('requests'))).not.toMatch(new RegExp(`${number}|First-2026|Second-2027|1995`))
})
