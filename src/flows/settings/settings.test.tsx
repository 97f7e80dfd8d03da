// @vitest-environment happy-dom

import { PASSWORD } from '@server/sample/accounts'
import type { LocalServer } from '@tests/harness/phone'
import { newPhone, signInAs } from '@tests/harness/phone'
import { control, goTo, input, perform, popupText, screenName, shown, startApp, tap, type } from '@tests/harness/screen'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { storeLoginEmail } from '@/core/loginEmail'
import { memberRow } from '@/core/member'
import { connectPush } from '@/core/push'
import { device } from '@/device/simulated/device'
import { ProcessLogin } from '@/model/operations/signin'
import { SendEmailCU_FG } from '@/model/operations/verification'
import { OFFLINE } from '@/runtime/errors'
import { changingSession } from '@/runtime/member'
import { openAddress } from '@/runtime/navigation'
import { callServer } from '@/runtime/server'
import { screens } from './screens'

/**
 * The text is what the popup must show when a setting is refused.
 */
const REFUSED = { MessageCode: 'TAVOAPI-0001', MessageText: 'Not now.' }
const ANA = 'ana@example.com'

let phone: LocalServer
// Runs before the `beforeEach` hooks inside the groups, which can therefore sign in and move about
// in a started app.
beforeEach(async () => {
  phone = await newPhone()
  await startApp('Home', screens)
})
// One test takes the device offline. The `device` object is shared by the tests, so it is reset
// here, where this happens even if that test fails.
afterEach(() => {
  device.online = true
})

/**
 * A fresh sign-in shows what the server holds, as opposed to the member row on the phone.
 */
const atNextSignIn = async () =>
  (await changingSession(() => callServer(ProcessLogin, { Email: ANA, Password: PASSWORD }))).Response.LoginDetails

describe('the security preference', () => {
  const CODE = 'Mobile One-Time Password'
  const choose = (label: string) => perform(() => input(label).click())
  beforeEach(async () => {
    // '0' is the code of neither option, so the screen has to settle on the questions and correct
    // the row to '1'.
    await signInAs(ANA, { SecuPreference: '0' })
    await goTo('SecurityPreferences')
  })

  test('starts with the questions, and a tap saves on the phone and for the next sign-in', async () => {
    expect([input('Security Questions').checked, (await memberRow())?.SecPreference]).toEqual([true, '1'])
    // This option is already checked, and the tap still has to send '1'. The next tap sends '2'.
    await choose('Security Questions')
    await choose(CODE)
    expect(await phone.calls('SecurityPreferenceUpdate')).toMatchObject([{ secpref: '1' }, { secpref: '2' }])
    // The row holds the preference as text, while the sign-in answer holds it as a number.
    expect([(await memberRow())?.SecPreference, (await atNextSignIn()).SecuPreference]).toEqual(['2', 2])
  })

  // The server refuses the change in the first case, and its answer is lost in the second. Either
  // way the option and the row must be as they were before the tap.
  test.each([
    [
      'Not now.',
      () =>
        phone.local('answers', {
          operation: 'SecurityPreferenceUpdate',
          outputs: { Response: REFUSED },
        }),
    ],
    ['we do not know whether your choice was saved', () => phone.loseAnswer('SecurityPreferenceUpdate')],
  ])('stays as stored after "%s"', async (message, fault) => {
    await fault()
    await choose(CODE)
    expect(popupText()).toContain(message)
    await tap('OK')
    expect([input(CODE).checked, (await memberRow())?.SecPreference]).toEqual([false, '1'])
  })
})

describe('the notification switches', () => {
  // Looks the toggles up again on each call, so no test holds on to an element from an earlier
  // visit to the screen.
  const toggles = () => [...document.querySelectorAll<HTMLElement & { checked: boolean }>('ion-toggle')]
  // One digit for each switch in screen order: '1011' means that only the second is off. Without
  // switches on the page the text is empty.
  const switches = () =>
    toggles()
      .map(({ checked }) => Number(checked))
      .join('')
  // Sends the event by hand with the opposite of the current state. If there is no toggle at that
  // position, nothing is sent.
  const flip = (at: number) =>
    perform(() => toggles()[at]?.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: !toggles()[at]?.checked } })))
  beforeEach(() => signInAs(ANA))

  test('are saved in ascending order, and the push subscription ends with the last one', async () => {
    await connectPush()
    // Only '03' shows as on: '05' has no switch, and '02' does not count with a blank before it.
    await phone.local('answers', { operation: 'Func_UserNotifications', outputs: { Notifications: '05;03; 02' } })
    await goTo('Notifications')
    expect(switches()).toBe('0010')
    // Turns off the only switch that is on, which has to end the push subscription. '04' and then
    // '01' are turned on next, yet the stored text must be '01;04', and the subscription must be
    // back.
    await flip(2)
    expect(device.isSubscribed).toBe(false)
    await flip(3)
    await flip(0)
    expect([(await memberRow())?.Notification, (await atNextSignIn()).Notification, device.isSubscribed]).toEqual(['01;04', '01;04', true])
  })

  test('are not offered after a failed read', async () => {
    // Here the read fails and no switch may appear. In the next test `device.online` is false
    // instead, and the copy on the phone is shown.
    phone.offline = true
    await goTo('Notifications')
    expect(switches()).toBe('')
    phone.offline = false
    await tap('Try again')
    expect(switches()).toBe('1111')
  })

  test('show the copy on the phone without a connection, and spring back', async () => {
    device.online = false
    await goTo('Notifications')
    await flip(1)
    expect([switches(), popupText()]).toEqual(['1111', OFFLINE])
  })

  // The lost request is not among the recorded calls, so the single call expected at the end is
  // the repeated one.
  test.each(['NotificationCreateorUpdate', 'Func_PnotifUser'])('stay as chosen after a lost %s, and are sent again', async operation => {
    await goTo('Notifications')
    phone.loseRequest(operation)
    await flip(1)
    await goTo('Home')
    await goTo('Notifications')
    expect([switches(), (await memberRow())?.Notification, (await atNextSignIn()).Notification]).toEqual(['1011', '01;03;04', '01;03;04'])
    expect(await phone.calls(operation)).toHaveLength(1)
  })

  // The last two columns are the hours that pass and the number of calls the server has recorded
  // by the end. A refused call did arrive and counts as 1. A lost one did not, and after 25 hours
  // it is not repeated, which leaves 0.
  test.each([
    ['was refused', () => phone.local('answers', { operation: 'NotificationCreateorUpdate', outputs: { Response: REFUSED } }), 0, 1],
    ['was not sent for a day', () => phone.loseRequest('NotificationCreateorUpdate'), 25, 0],
  ])('follow the server after a choice that %s', async (_, disturb, hours, sent) => {
    await goTo('Notifications')
    await disturb()
    await flip(1)
    // Only `Date` is faked, so real timers go on running. With 25 hours the clock stands
    // 90,000,000 ms ahead.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + hours * 3_600_000 })
    await goTo('Home')
    await goTo('Notifications')
    expect([switches(), (await phone.calls('NotificationCreateorUpdate')).length]).toEqual(['1111', sent])
  })
})

describe('the inquiry', () => {
  const attach = (name: string, mediaType: string, size: number) =>
    perform(() => {
      const picker = input('Attachment')
      // A file input does not take a plain array as its `files`, so a property on the element
      // itself covers the built-in one. The content is zeros, as only name, type and size matter
      // here.
      Object.defineProperty(picker, 'files', { configurable: true, value: [new File([new Uint8Array(size)], name, { type: mediaType })] })
      // Defining the property raises no event. This one bubbles, so it also reaches a handler
      // further up the tree.
      picker.dispatchEvent(new Event('change', { bubbles: true }))
    })
  const agree = () => perform(() => input('I agree').click())
  // Fills in only the subject and the message. A member's name and address are prefilled, while a
  // guest's test has to type them.
  async function write() {
    await goTo('ContactUs')
    await type('Subject', '3')
    await type('Message', 'The app is great.')
  }

  test('of a member is prefilled, needs the agreement, and records the consent', async () => {
    await signInAs(ANA)
    await write()
    // The first attempt lacks the agreement on purpose. The outbox must later hold exactly one
    // mail, which shows that this attempt sent none.
    await tap('Send inquiry')
    expect(popupText()).toContain('Please agree')
    await tap('OK')
    await agree()
    await tap('Send inquiry')
    expect(await phone.outbox()).toMatchObject([
      { to: 'app@orla.example', subject: 'Help with the app', text: `Reply to: Ana <${ANA}>\n\nThe app is great.` },
    ])
    expect(await phone.calls('MemberConsent')).toMatchObject([{ email: ANA, channel: 'Contact Us' }])
    await tap('OK')
    expect(input('Message').value).toBe('')
    await tap('Back')
    expect(screenName()).toBe('CardDetails')
  })

  test('says once that there is no connection, and one retry loads the hotlines and the form', async () => {
    phone.offline = true
    await goTo('ContactUs')
    await tap('Try again')
    // Splitting gives one part more than there are matches, so two parts mean that the message
    // stands on the page once.
    expect(shown().split(OFFLINE)).toHaveLength(2)
    phone.offline = false
    await tap('Try again')
    expect(shown()).toMatch(/Metro Manila.*Send inquiry/)
  })

  test('lets a member correct a prefilled address that is longer than one may type', async () => {
    await signInAs(ANA)
    // The stored address has 36 characters and the corrected one 35.
    await storeLoginEmail(ANA, 'ana.lourdes.reyes.santos@example.com')
    await write()
    await type('Email address', 'ana.lourdes.reyes.santo@example.com')
    // Leaves the field before the check, so that a change made to the text at that moment would
    // show.
    await perform(() => input('Email address').dispatchEvent(new FocusEvent('focusout', { bubbles: true })))
    expect(input('Email address').value).toBe('ana.lourdes.reyes.santo@example.com')
  })

  test('of a guest keeps what was typed through a lost answer', async () => {
    await write()
    // The question mark after the full stop is expected to be dropped, and the hyphen in the name
    // below to become a blank.
    await type('Message', 'The app is great.?')
    await type('Name', 'Ana-Maria')
    await type('Email address', 'a.very.long.address@example.com')
    await agree()
    phone.loseAnswer('SendEmailCU_FG')
    await tap('Send inquiry')
    expect(popupText()).toContain('we do not know whether your inquiry was sent')
    await tap('OK')
    expect(['Name', 'Email address', 'Message'].map(label => input(label).value)).toEqual([
      'Ana Maria',
      'a.very.long.address@example.com',
      'The app is great.',
    ])
  })

  // The first and third cases enclose the size limit: 2,090,000 bytes pass and one byte more does
  // not. The other two show that a .doc file is accepted and a .pdf file is not.
  test.each([
    ['id.png', 'image/png', 2_090_000, 'Thank you'],
    ['letter.doc', 'application/msword', 10, 'Thank you'],
    ['id.png', 'image/png', 2_090_001, 'too large'],
    ['id.pdf', 'application/pdf', 10, 'Please attach a picture'],
  ])('with %s (%s, %i bytes) gets "%s"', async (name, mediaType, size, message) => {
    await signInAs(ANA)
    await write()
    await agree()
    await attach(name, mediaType, size)
    await tap('Send inquiry')
    expect(popupText()).toContain(message)
    // An accepted attachment gives one mail that names its size. A rejected one must leave the
    // outbox empty, not just send the mail without the file.
    expect((await phone.outbox()).map(({ text }) => text.includes(`${size} bytes`))).toEqual(message === 'Thank you' ? [true] : [])
  })

  // These go straight to the server, past the checks of the form: another recipient, a program
  // file, and a picture one byte over the limit.
  test.each([
    { To: 'stranger@example.com' },
    { FileName: 'run.exe', FileType: 'application/x-msdownload' },
    { FileType: 'image/png', FileData: new Uint8Array(2_090_001) },
  ])('that the form would not send is refused by the server (%#)', async change => {
    const inquiry = SendEmailCU_FG.inputs({ From: ANA, To: 'app@orla.example', Content: 'Hello', Template: 'CU', ...change })
    await expect(callServer(SendEmailCU_FG, inquiry)).rejects.toMatchObject({ kind: 'InquiryRefused' })
  })
})

test('the questions are shown in their order, without the scripts in their answers', async () => {
  // The answer lists question 2 before question 1, so the test passes only if the screen sorts by
  // `FAQ_ORDER`.
  const ResponseData = [2, 1].map(order => ({
    FAQ_TITLE: `Question ${order}`,
    FAQ_ORDER: order,
    FAQ_CONTENT: '<p onclick="steal()">.</p>',
  }))
  await phone.local('answers', { operation: 'GetFaqs', outputs: { Response: { ResponseData } } })
  await goTo('FAQs')
  expect(shown()).toContain('Question 1.Question 2.')
  // The paragraph and its text stay, but the `onclick` attribute must be gone from the page.
  expect(document.body.innerHTML).not.toContain('steal')
})

test('terms with an agreement type have a button in place of the way back', async () => {
  // Nobody has signed in, so there is no member row and SUBMIT leads to 'UnverifiedHome'.
  await perform(() => openAddress('/RiROZAd2/TermsAndConditions?AgreementType=REG'))
  // `control` throws when it finds nothing, so the call is wrapped in a function for `expect` to
  // run.
  expect(() => control('Back')).toThrow()
  await tap('SUBMIT')
  expect([screenName(), await phone.calls('GetTerms')]).toEqual(['UnverifiedHome', [{ AgreementType: 'REG' }]])
})
