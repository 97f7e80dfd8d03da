/*
 * Plays the sign-in as members with different things left to answer, from those who go straight
 * through to one who is asked everything. Each test begins on a fresh phone, works through the
 * visible page, and then compares it with the phone's database, the calls the server received or
 * the browser's history. Later tests break the flow on purpose with failed calls, double taps,
 * reloads, lost cookies and the back and forward buttons. They check that a sign-in left halfway
 * leaves nobody signed in.
 */
import { PASSWORD } from '@server/sample/accounts'
import { expect, test } from 'vitest'
import {
  arriveAt,
  atLogin,
  button,
  calls,
  cutOff,
  latestCode,
  local,
  memberPhone,
  newPhone,
  type Phone,
  submitLogin,
} from './harness/browser'
import { deferred } from './harness/calls'

/**
 * The member's row as a plain array in the order of the columns named, or undefined when nobody is
 * signed in.
 */
const member = async ({ query }: Phone) => (await query('SELECT Email, MobileNo, PrimaryCard, PromoPreference FROM LocalUserInfo'))[0]

test('who has nothing left to answer is signed in at once, and back does not lead into the sign-in again', async () => {
  const phone = await atLogin()
  const { page } = phone
  await submitLogin(phone, 'ana@example.com')
  await arriveAt(page, 'Home')
  expect(await member(phone)).toEqual(['ana@example.com', '+639175550101', '5888010020261017', '5;9;'])
  // The filter drops calls of no interest here, and the comparison then checks both the order and
  // that none was made twice.
  expect((await calls()).filter(name => /DeviceSession|StoredDevice|DoLogin/.test(name))).toEqual([
    'DeviceSession',
    'StoredDeviceInformation',
    'DoLogin',
  ])
  expect(await page.evaluate(() => history.state)).toEqual({ at: 1 }) // right behind the entry screen
  // Opening a step of the sign-in by its address, with nothing left to answer, leads to the home
  // screen.
  await phone.visit('/RiROZAd2/LoginValidationStage6')
  await arriveAt(page, 'Home')
})

test('an expired password is replaced by a new one, which then signs in', async () => {
  const phone = await atLogin()
  const { page } = phone
  await submitLogin(phone, 'dan@example.com')
  await arriveAt(page, 'LoginValidationStage1')
  const change = async (current: string, next: string) => {
    await page.getByRole('textbox', { name: 'Current password' }).fill(current)
    await page.getByRole('textbox', { name: 'New password', exact: true }).fill(next)
    await page.getByRole('textbox', { name: 'New password again' }).fill(next)
    await button(page, 'Save').click()
  }
  // The wrong current password comes first, to show that a refusal leaves the form usable for the
  // second try.
  await change('a guess', 'Mango-2027')
  await page.getByText('The current password is incorrect.').waitFor()
  await button(page, 'OK').click()
  await change(PASSWORD, 'Mango-2027')
  await page.getByText('Your new password is set.').waitFor()
  await button(page, 'OK').click()
  await arriveAt(page, 'Home')
  // A second phone shares nothing with the first, so this proves that the server took the new
  // password.
  const again = await atLogin()
  await submitLogin(again, 'dan@example.com', 'Mango-2027')
  await arriveAt(again.page, 'Home')
})

/** Everything on the phone and the server in which a secret of the sign-in could be left. */
async function traceOf({ page, query }: Phone, heard: readonly string[]): Promise<string> {
  // The names come from the database itself, so a table that is added later is searched without a
  // change here. Values of type `object`, which includes null, are left out of the rows.
  const tables = await query("SELECT name FROM sqlite_master WHERE type = 'table'")
  const rows = await Promise.all(
    tables.map(([name]) => query(`SELECT * FROM "${name}"`).then(rows => rows.map(row => row.filter(value => typeof value !== 'object')))),
  )
  // The browser's half: the history recorded by `watchHistory`, the present address and state,
  // both storages, the cookies that scripts can read, and what the page keeps in `traces` and
  // `device`.
  const kept = await page.evaluate(() => {
    const { seen, traces, device } = window as unknown as { seen: string[]; traces: object[]; device: object }
    return JSON.stringify([seen, location.href, history.state, { ...localStorage }, { ...sessionStorage }, traces, device, document.cookie])
  })
  return JSON.stringify([rows, kept, heard, await local('requests')])
}

test('a first sign-in asks everything once, and leaves no password, code or answer behind', async () => {
  const heard: string[] = []
  // Addresses and states that have been in the history at any time.
  const watchHistory = () => {
    // Runs before the page's own scripts, so the first change of the history is recorded too. A
    // new load of the page starts a new list.
    const seen: string[] = []
    for (const name of ['pushState', 'replaceState'] as const) {
      const original = history[name]
      history[name] = function (...given) {
        // Turned into text at once, so a state object that changes later cannot alter the record.
        seen.push(JSON.stringify(given))
        // The browser's own method needs `history` as its `this`, and the app must still get the
        // effect it asked for.
        original.apply(this, given)
      }
    }
    Object.assign(window, { seen })
  }
  const phone = await newPhone(context => context.addInitScript(watchHistory))
  const { page } = phone
  page.on('console', message => heard.push(message.text()))
  await button(page, 'Login').click()
  await submitLogin(phone, 'carla@example.com')

  await page.getByRole('checkbox').check()
  await button(page, 'DONE').click()
  await button(page, 'Next').click()
  await page.getByText('Please select at least 1 category preference.').waitFor()
  await button(page, 'OK').click()
  // Two choices, so that the stored preference has two numbers, as the pattern further down
  // demands.
  await page.getByRole('checkbox').nth(3).check()
  await page.getByRole('checkbox').nth(0).check()
  await button(page, 'Next').click()
  // Nine digits and eleven digits, one on either side of the ten that the form accepts.
  for (const invalid of ['917555010', '91755501335']) {
    await page.getByRole('textbox', { name: 'Mobile number' }).fill(invalid)
    await button(page, 'Send code').click()
    await page.getByText('Please enter a valid mobile number.').waitFor()
    await button(page, 'OK').click()
  }
  await page.getByRole('textbox', { name: 'Mobile number' }).fill('9175550135')
  await button(page, 'Send code').click()
  await arriveAt(page, 'LoginOTP')
  // Going back from the code keeps the number typed, so that it can be corrected. The corrected
  // number is the one expected in the member's row.
  await page.goBack()
  expect(await page.getByRole('textbox', { name: 'Mobile number' }).inputValue()).toBe('9175550135')
  await page.getByRole('textbox', { name: 'Mobile number' }).fill('9175550133')
  await button(page, 'Send code').click()
  await arriveAt(page, 'LoginOTP')
  // Read after the second sending, so that it is the code for the corrected number.
  const code = await latestCode()
  await page.getByRole('textbox').fill(code)
  await button(page, 'Confirm').click()
  await button(page, 'OK').click()
  await arriveAt(page, 'LoginValidationStage5')
  // The option index moves with the position, which gives three different questions.
  for (const position of [1, 2, 3]) {
    await page.getByRole('combobox', { name: `Question ${position}` }).selectOption({ index: position })
    await page.getByRole('textbox', { name: `Answer ${position}` }).fill(`Mangosteen ${position}`)
  }
  await button(page, 'Save').click()
  await button(page, 'OK').click()
  await button(page, 'Skip').click()
  await arriveAt(page, 'Home')

  const [email, mobile, card, interests] = (await member(phone)) ?? []
  expect([email, mobile, card]).toEqual(['carla@example.com', '+639175550133', '5888010020263012'])
  expect(interests).toMatch(/^\d+;\d+;$/)
  // The temporary row of the sign-in must be gone once the member is in.
  expect(await phone.query('SELECT COUNT(*) FROM LocalUserInfoTempo')).toEqual([[0]])

  const trace = await traceOf(phone, heard)
  // These two finds show that the trace really holds the rows and the history. Without them an
  // empty trace would pass the check for secrets.
  expect(trace).toContain('carla@example.com')
  expect(trace).toContain('/RiROZAd2/LoginOTP')
  expect(code).toMatch(/^\d{6}$/)
  // The code counts just where no digit touches it. Six digits could turn up by chance inside a
  // longer number, such as a time in milliseconds, and that is no leak.
  expect(trace).not.toMatch(new RegExp(`${PASSWORD}|Mangosteen|(?<!\\d)${code}(?!\\d)`))

  // On another phone the same member gets home without a question, and the row is the same, so the
  // answers were kept by the server.
  const again = await atLogin()
  await submitLogin(again, 'carla@example.com')
  await arriveAt(again.page, 'Home')
  expect(await member(again)).toEqual(await member(phone))
})

test('a Google account signs in the member whom it is linked to, and nobody else', async () => {
  const phone = await atLogin()
  const { page } = phone
  // Neither a cancelled choice nor an account without a member may sign anybody in. The sample
  // account that is linked comes after the loop, on the same phone.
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
  await arriveAt(page, 'Home')
  expect((await member(phone))?.[0]).toBe('ben@example.com')
})

test('a sign-in that goes wrong ends in a sentence', async () => {
  const phone = await atLogin()
  const { page, context } = phone
  await submitLogin(phone, 'ana@example.com', 'a guess')
  await page.getByText('The email address or password you entered is incorrect.').waitFor()
  await button(page, 'OK').click()
  await submitLogin(phone, 'eva@example.com')
  await page.getByText('This account is blocked').waitFor()
  await button(page, 'OK').click()
  // The connection breaks at the last call.
  await context.route('**/ActionDoLogin', route => route.abort())
  // The password is right this time, but the last call is aborted, so the member gets a sentence
  // about the connection and a button to try again.
  await submitLogin(phone, 'ana@example.com')
  await page.getByText('Please check your internet connection.').waitFor()
  await cutOff(context)
  // Set up before the tap and awaited after it. The connection returns only when the second try
  // has really failed, so the third is the one that succeeds.
  const failed = page.waitForEvent('requestfailed', request => request.url().endsWith('ActionDoLogin'))
  await button(page, 'Try again').click()
  await failed
  await context.unrouteAll()
  await button(page, 'Try again').click()
  await arriveAt(page, 'Home')
})

test('impatience does no harm: two taps, the back key, a reload', async () => {
  const phone = await atLogin()
  const { page } = phone
  // The slow answer keeps the first tap's call open while the second tap arrives.
  await local('answers', { operation: 'ProcessLogin', delay: 700 })
  await page.getByLabel('Email address').fill('carla@example.com')
  await page.getByRole('textbox', { name: 'Password' }).fill(PASSWORD)
  await button(page, 'Login').dblclick()
  await page.getByRole('checkbox').check()
  await button(page, 'DONE').dblclick()
  await arriveAt(page, 'LoginValidationStage3')
  // Two double taps, yet one call of each kind.
  expect((await calls()).filter(name => /ProcessLogin|MemberConsent/.test(name))).toEqual(['ProcessLogin', 'MemberConsent'])
  await page.goBack()
  await arriveAt(page, 'Login')
  await submitLogin(phone, 'carla@example.com')
  await arriveAt(page, 'LoginValidationStage3')
  // A reload in the middle of the steps starts the sign-in over instead of resuming it.
  await page.reload()
  await arriveAt(page, 'Login')
  await page.evaluate(() => history.go(-2))
  await page.getByText('Skip and look around').waitFor()
})

test('a password that expires soon can be changed now or later', async () => {
  // Moves the server's clock on by 65 days. The message then speaks of 10 days, so this member's
  // password has 75 days left on the unmoved clock.
  await local('clock', { seconds: 65 * 86_400 })
  const phone = await atLogin()
  const { page } = phone
  await submitLogin(phone, 'ana@example.com')
  await page.getByText('Your password expires in 10 days.').waitFor()
  await button(page, 'CHANGE NOW').click()
  await arriveAt(page, 'LoginValidationStage1')
  await button(page, 'Back').click()
  await submitLogin(phone, 'ana@example.com')
  // A double tap here must not disturb the way to the home screen either.
  await button(page, 'LATER').dblclick()
  await arriveAt(page, 'Home')
})

test('the second tap of a double tap does not land on the next screen', async () => {
  const { page } = await newPhone()
  // Load both screens' code first, so that each opens right at its tap.
  for (const [name, screen] of [
    ['Register', 'RegStep1'],
    ['Login', 'Login'],
  ] as const) {
    await button(page, name).click()
    await arriveAt(page, screen)
    await button(page, 'Back').click()
    await arriveAt(page, 'OnboardScreen')
  }
  await button(page, 'Login').click()
  // Moves the pointer onto the `Register` link that stands in a paragraph, where a stray second
  // tap would lead away from the sign-in.
  await button(page, 'Register').and(page.locator('p *')).hover()
  // A click count of 2 marks this press as the second half of a double tap, which a plain click
  // would not do.
  await page.mouse.down({ clickCount: 2 })
  await page.mouse.up({ clickCount: 2 })
  // An ordinary tap works again, and its message proves that the page is still the sign-in.
  await button(page, 'Login').click()
  await page.getByText('Please enter your email address and password.').waitFor()
})

test('the member is in the database alone: a browser that loses its storage keeps them, one that loses its cookie removes them', async () => {
  const phone = await memberPhone('ben@example.com')
  const { page, context, query, visit } = phone
  // Coupons meant for this member arrive after the home screen does. Waiting for them makes sure
  // that there is something to remove later.
  await expect.poll(() => query('SELECT COUNT(*) FROM LocalCoupons WHERE HAS_TARGETTED')).not.toEqual([[0]])
  // Neither an empty note in the storage nor the number of somebody else may change who is signed
  // in. The premium header shows that it is still the same member.
  for (const guess of ['', '1001']) {
    await page.evaluate(id => localStorage.setItem('tavo.lastMember', id), guess)
    await visit()
    await page.locator('header[class*=premium]').waitFor()
  }

  // Leaves the app before the cookies go, so that the next visit is a fresh start without a
  // session.
  await page.goto('about:blank')
  await context.clearCookies()
  await visit()
  await arriveAt(page, 'Login')
  // The last entry carries its own condition, since just the coupons aimed at a member have to go.
  for (const rows of ['LocalUserInfo', 'LocalUserCards', 'LocalCoupons WHERE HAS_TARGETTED'])
    expect(await query(`SELECT 1 FROM ${rows}`)).toEqual([])
})

test('after a reload during the last step, nobody is signed in, on the phone or on the server', async () => {
  const phone = await atLogin()
  const { page, context, query } = phone
  // Resolves once the server has answered. The route fetches that answer but does not pass it on,
  // so the page goes on waiting.
  const handled = deferred()
  // The server signs the member in and the cookie arrives, but the page never gets the answer.
  await context.route('**/ActionDoLogin', route => route.fetch().then(handled.resolve))
  await submitLogin(phone, 'ana@example.com')
  await handled.promise
  await page.reload()
  await arriveAt(page, 'Login')
  // Asks the server itself who is signed in. Requests of the context share the browser's cookies,
  // so the answer is about the session that the lost call opened; 0 means nobody.
  const serverUser = async () => (await (await context.request.post(new URL('/screenservices/RiROZAd2/x', page.url()).href)).json()).user
  // Polled, because the sign-out may reach the server a little after the page shows the sign-in.
  await expect.poll(serverUser).toBe(0)
  expect(await query('SELECT 1 FROM LocalUserInfoTempo')).toEqual([])
})

test('the forward button does not continue a sign-in that was left', async () => {
  const phone = await atLogin()
  const { page, query } = phone
  await submitLogin(phone, 'carla@example.com')
  await arriveAt(page, 'LoginValidationStage2')
  await page.goBack()
  // A marker: if the field is empty after going forward, the form was started afresh and the old
  // step was not resumed.
  await page.getByLabel('Email address').fill('typed')
  await page.goForward()
  await expect.poll(() => page.getByLabel('Email address').inputValue()).toBe('')
  // The half-finished sign-in must be gone from the phone's database too, not just from view.
  await expect.poll(() => query('SELECT 1 FROM LocalUserInfoTempo')).toEqual([])
})
