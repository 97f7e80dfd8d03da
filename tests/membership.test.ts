import { expect, test } from 'vitest'
import { arriveAt, button, latestCode, memberPhone, newPhone, outbox } from './harness/browser'
import { agree, fill, inOrder, openMail, see, signIn, tap } from './harness/steps'

test('a member cancels a renewal, then pays it', async () => {
  const { page, query } = await memberPhone('ben@example.com', '/RiROZAd2/CardDetails')
  await button(page, 'Online Renewal').click()
  const status = () => query("SELECT CardStatus FROM LocalUserCards WHERE CardNumber = '5888010020262039'")
  const card = page.getByRole('button', { name: /2026 2039/ })
  async function renew(choice: string) {
    await card.click()
    expect(await page.getByText('CARD STATUS').locator('..').innerText()).toContain('Expired')
    await button(page, 'Renew Card').click()
    await page.frameLocator('iframe').getByRole('button', { name: choice }).click()
    await page.getByText('Which card do you want to renew?').waitFor()
  }

  await renew('Cancel')
  await page.getByText('please do not pay again').waitFor()
  await button(page, 'OK').click()
  expect(await status()).toEqual([['2']])
  await renew('Pay')
  await page.getByText('Your card has been renewed.').waitFor()
  expect([await status(), await card.count()]).toEqual([[['1']], 0])

  // Neither payment has left a step in the history.
  await button(page, 'Back').click()
  await arriveAt(page, 'CardDetails')
})

test('an applicant pays from the mailed link, and signs in with the chosen password', async () => {
  const phone = await newPhone()
  const [email, password] = ['gina@example.com', 'Secret-77']
  await inOrder(
    tap('Register', 'No card yet? Apply for one'),
    fill({ 'Last name': 'Tan', 'First name': 'Gina', 'Date of birth': '1990-01-31', 'Mobile number': '9175550177' }),
    fill({ 'Email address': email, Password: password, 'Confirm password': password }),
    tap(/^Gender/, 'Female'),
    agree,
    tap('Email me the link', 'Yes'),
    openMail('payment'),
    tap('Pay'),
    see('Paid.'),
    ({ visit }) => visit('/RiROZAd2/Login'),
    signIn(email, password),
  )(phone)
  await arriveAt(phone.page, 'LoginValidationStage3')
})

test('an applicant confirms the mobile number, pays at once and is mailed the card number', async () => {
  const { page, visit } = await newPhone()
  await button(page, 'Login').waitFor()
  await visit('/RiROZAd2/OSScreen')
  const entries = {
    'Last name': 'Tan',
    'First name': 'Gina',
    'Date of birth': '1990-01-31',
    'Mobile number': '9175550177',
    'Email address': 'gina@example.com',
  }
  for (const [label, text] of Object.entries(entries)) await page.getByLabel(label, { exact: true }).fill(text)
  await page.getByRole('button', { name: /^Gender/ }).click()
  await button(page, 'Female').click()
  await page.getByRole('checkbox').check()
  await button(page, 'Pay now').click()
  await button(page, 'Yes').click()
  await page.getByText('Enter your code').waitFor()
  await page.getByRole('textbox').fill(await latestCode())
  await button(page, 'Confirm').click()
  await page.frameLocator('iframe').getByRole('button', { name: 'Pay' }).click()
  await arriveAt(page, 'OSScreen')
  await page.getByText('email your card number to gina@example.com').waitFor()
  expect(await outbox()).toMatchObject([{ to: '+639175550177' }, { to: 'gina@example.com', text: expect.stringMatching(/\d{16}/) }])
})
