import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { PASSWORD } from '../server/sample/accounts'
import { atLogin, cutOff, enter, local, newPhone, type Phone, withBrowser } from './browser'

withBrowser()

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const arrive = (page: Page, screen: string) => page.waitForURL(`**/RiROZAd2/${screen}`)

const member = async ({ query }: Phone) =>
  (await query('SELECT Email, MobileNo, PrimaryCard, PromoPreference FROM TAVO_I3S_LOCALUSERINFO'))[0]

/** Calls that the server has had since the last reset, by name. */
async function calls(): Promise<string[]> {
  const requests = await local<{ path: string }[]>('requests')
  return requests.map(({ path }) => path.split('/').pop() ?? '')
}

test('who has nothing left to answer is signed in at once, and back does not lead into the sign-in again', async () => {
  await local('reset', {})
  const phone = await atLogin()
  const { page } = phone
  await enter(phone, 'ana@example.com')
  await arrive(page, 'Home')
  expect(await member(phone)).toEqual(['ana@example.com', '+639175550101', '5888010020261017', '5;9;'])
  expect((await calls()).filter(name => /DeviceSession|StoredDevice|DoLogin/.test(name))).toEqual([
    'ActionDeviceSession',
    'ActionStoredDeviceInformation',
    'ActionDoLogin',
  ])
  expect(await page.evaluate(() => history.state)).toEqual({ at: 1 }) // right behind the entry screen
  await phone.visit('/RiROZAd2/LoginValidationStage6')
  await arrive(page, 'Home')
})

test('an expired password is replaced by a new one, which then signs in', async () => {
  const phone = await atLogin()
  const { page } = phone
  await enter(phone, 'dan@example.com')
  await arrive(page, 'LoginValidationStage1')
  const change = async (current: string, next: string) => {
    await page.getByRole('textbox', { name: 'Current password' }).fill(current)
    await page.getByRole('textbox', { name: 'New password', exact: true }).fill(next)
    await page.getByRole('textbox', { name: 'New password again' }).fill(next)
    await button(page, 'Save').click()
  }
  await change('a guess', 'Mango-2027')
  await page.getByText('The current password is incorrect.').waitFor()
  await button(page, 'OK').click()
  await change(PASSWORD, 'Mango-2027')
  await page.getByText('Your new password is set.').waitFor()
  await button(page, 'OK').click()
  await arrive(page, 'Home')
  const again = await atLogin()
  await enter(again, 'dan@example.com', 'Mango-2027')
  await arrive(again.page, 'Home')
})

/** Whatever the phone and the server would show of a sign-in to somebody who looks for its secrets. */
async function traceOf({ page, query }: Phone, heard: readonly string[]): Promise<string> {
  const tables = await query("SELECT name FROM sqlite_master WHERE type = 'table'")
  const rows = await Promise.all(
    tables.map(([name]) => query(`SELECT * FROM "${name}"`).then(rows => rows.map(row => row.filter(value => typeof value !== 'object')))),
  )
  const kept = await page.evaluate(() => {
    const { seen, traces, device } = window as unknown as { seen: string[]; traces: object[]; device: object }
    return JSON.stringify([seen, location.href, history.state, { ...localStorage }, { ...sessionStorage }, traces, device, document.cookie])
  })
  return JSON.stringify([rows, kept, heard, await local('requests')])
}

test('a first sign-in asks everything once, and leaves no password, code or answer behind', async () => {
  await local('reset', {})
  const heard: string[] = []
  // Addresses and states that have been in the history at any time.
  const watchHistory = () => {
    const seen: string[] = []
    for (const name of ['pushState', 'replaceState'] as const) {
      const original = history[name]
      history[name] = function (...given) {
        seen.push(JSON.stringify(given))
        original.apply(this, given)
      }
    }
    Object.assign(window, { seen })
  }
  const phone = await newPhone(context => context.addInitScript(watchHistory))
  const { page } = phone
  page.on('console', message => heard.push(message.text()))
  await button(page, 'Login').click()
  await enter(phone, 'carla@example.com')

  await page.getByRole('checkbox').check()
  await button(page, 'DONE').click()
  await button(page, 'Next').click()
  await page.getByText('Please select at least 1 category preference.').waitFor()
  await button(page, 'OK').click()
  await page.getByRole('checkbox').nth(3).check()
  await page.getByRole('checkbox').nth(0).check()
  await button(page, 'Next').click()
  await page.getByRole('textbox', { name: 'Mobile number' }).fill('917555010')
  await button(page, 'Send code').click()
  await page.getByText('Please enter a valid mobile number.').waitFor()
  await button(page, 'OK').click()
  await page.getByRole('textbox', { name: 'Mobile number' }).fill('9175550135')
  await button(page, 'Send code').click()
  await arrive(page, 'LoginOTP')
  await page.goBack()
  expect(await page.getByRole('textbox', { name: 'Mobile number' }).inputValue()).toBe('9175550135')
  await page.getByRole('textbox', { name: 'Mobile number' }).fill('9175550133')
  await button(page, 'Send code').click()
  await arrive(page, 'LoginOTP')
  const code = (await local<{ code?: string }[]>('outbox')).findLast(message => message.code)?.code ?? ''
  await page.getByRole('textbox').fill(code)
  await button(page, 'Confirm').click()
  await button(page, 'OK').click()
  await arrive(page, 'LoginValidationStage5')
  for (const position of [1, 2, 3]) {
    await page.getByRole('combobox', { name: `Question ${position}` }).selectOption({ index: position })
    await page.getByRole('textbox', { name: `Answer ${position}` }).fill(`Mangosteen ${position}`)
  }
  await button(page, 'Save').click()
  await button(page, 'OK').click()
  await button(page, 'Skip').click()
  await arrive(page, 'Home')

  const [email, mobile, card, interests] = (await member(phone)) ?? []
  expect([email, mobile, card]).toEqual(['carla@example.com', '+639175550133', '5888010020263012'])
  expect(interests).toMatch(/^\d+;\d+;$/)
  expect(await phone.query('SELECT COUNT(*) FROM TAVO_I3S_LOCALUSERINFOTEMPO')).toEqual([[0]])

  const trace = await traceOf(phone, heard)
  expect(trace).toContain('carla@example.com')
  expect(trace).toContain('/RiROZAd2/LoginOTP')
  expect(code).toMatch(/^\d{6}$/)
  expect(trace).not.toMatch(new RegExp(`${PASSWORD}|Mangosteen|(?<!\\d)${code}(?!\\d)`))

  const again = await atLogin()
  await enter(again, 'carla@example.com')
  await arrive(again.page, 'Home')
  expect(await member(again)).toEqual(await member(phone))
})

test('a Google account signs in the member whom it is linked to, and nobody else', async () => {
  const phone = await atLogin()
  const { page } = phone
  const outcomes = [
    ['Cancel', 'The Facebook/Gmail account you provided is invalid.'],
    ['nobody@example.com', 'The Facebook/Gmail account you provided is not linked to your account.'],
  ] as const
  for (const [choice, text] of outcomes) {
    await button(page, 'Login with Google').click()
    await button(page, choice).click()
    await page.getByText(text).waitFor()
    await button(page, 'OK').click()
  }
  expect(await member(phone)).toBeUndefined()
  await button(page, 'Login with Google').click()
  await button(page, 'ben@example.com').click()
  await arrive(page, 'Home')
  expect((await member(phone))?.[0]).toBe('ben@example.com')
})

test('a sign-in that goes wrong ends in a sentence', async () => {
  const phone = await atLogin()
  const { page, context } = phone
  await enter(phone, 'ana@example.com', 'a guess')
  await page.getByText('The email address or password you entered is incorrect.').waitFor()
  await button(page, 'OK').click()
  await enter(phone, 'eva@example.com')
  await page.getByText('This account is blocked').waitFor()
  await button(page, 'OK').click()
  // The connection breaks off on the last metres.
  await context.route('**/ActionDoLogin', route => route.abort())
  await enter(phone, 'ana@example.com')
  await page.getByText('Please check your internet connection.').waitFor()
  await cutOff(context)
  const failed = page.waitForEvent('requestfailed', request => request.url().endsWith('ActionDoLogin'))
  await button(page, 'Try again').click()
  await failed
  await context.unrouteAll()
  await button(page, 'Try again').click()
  await arrive(page, 'Home')
})

test('impatience does no harm: two taps, the back key, a reload', async () => {
  await local('reset', {})
  const phone = await atLogin()
  const { page } = phone
  await local('answers', { operation: 'ProcessLogin', delay: 700 })
  await page.getByLabel('Email address').fill('carla@example.com')
  await page.getByRole('textbox', { name: 'Password' }).fill(PASSWORD)
  await button(page, 'Login').dblclick()
  await page.getByRole('checkbox').check()
  await button(page, 'DONE').dblclick()
  await arrive(page, 'LoginValidationStage3')
  expect((await calls()).filter(name => /ProcessLogin|MemberConsent/.test(name))).toEqual(['ActionProcessLogin', 'ActionMemberConsent'])
  await page.goBack()
  await arrive(page, 'Login')
  await enter(phone, 'carla@example.com')
  await arrive(page, 'LoginValidationStage3')
  await page.reload()
  await arrive(page, 'Login')
  await page.evaluate(() => history.go(-2))
  await page.getByText('Skip and look around').waitFor()
})

test('a password that expires soon can be changed now or later', async () => {
  await local('reset', {})
  await local('clock', { seconds: 65 * 86_400 })
  const phone = await atLogin()
  const { page } = phone
  await enter(phone, 'ana@example.com')
  await page.getByText('Your password expires in 10 days.').waitFor()
  await button(page, 'CHANGE NOW').click()
  await arrive(page, 'LoginValidationStage1')
  await button(page, 'Back').click()
  await enter(phone, 'ana@example.com')
  await button(page, 'LATER').dblclick()
  await arrive(page, 'Home')
})

test('who comes from a registration is welcomed, and gets one mail with the link', async () => {
  await local('reset', {})
  const { page, visit } = await newPhone()
  await visit('/RiROZAd2/Login?IsRegSuccess=1&RegEmail=new@example.com&FCEmail=new@example.com')
  await page.getByText('Welcome to My TAVO App!').waitFor()
  await button(page, 'OK').click()
  expect(await page.getByLabel('Email address').inputValue()).toBe('new@example.com')
  expect((await calls()).filter(name => name === 'ActionActivationLink')).toHaveLength(1)
})
