/*
 * Tests what surrounds the screens: the start picture, the fade after the splash, and the viewer
 * for pages of the web. Routes stand in for slow code and for a partner's site, so the tests
 * decide when and what the browser receives.
 */
import { expect, test } from 'vitest'
import { newPhone, tapNotification } from './harness/browser'

test('the start picture stands until the first screen is there', async () => {
  // `arrive` lets go of the first screen's code, which the route below holds back. The start
  // picture can so be looked at without a race against the download.
  let arrive = () => {}
  const arrived = new Promise<void>(resolve => {
    arrive = resolve
  })
  const { page } = await newPhone(context => context.route('**/OnboardScreen*.js', route => arrived.then(() => route.continue())))
  await page.getByText('LOADING').waitFor()
  await page.waitForFunction(() => document.querySelector('progress')?.value === 66)
  arrive()
  await page.getByRole('button', { name: 'Login' }).waitFor()
  await page.getByText('LOADING').waitFor({ state: 'hidden' })
})

test.each([
  ['no-preference', ['appear']],
  ['reduce', []],
] as const)(
  'the splash at its own address fades to the entry screen, and no other screen fades (motion: %s)',
  async (reducedMotion, fades) => {
    const { page, visit } = await newPhone()
    // Reads the style rather than the movement. The computed animation name stays after the
    // animation has ended, so the moment of reading does not matter.
    const animations = () =>
      page.$$eval('.ion-page', pages => pages.map(it => getComputedStyle(it).animationName).filter(name => name !== 'none'))
    await page.emulateMedia({ reducedMotion })
    await page.getByRole('button', { name: 'Login' }).waitFor()
    expect(await animations()).toEqual([])
    await visit('/RiROZAd2/Splash')
    await page.getByRole('button', { name: 'Login' }).waitFor()
    expect(await animations()).toEqual(fades)
    await page.getByRole('button', { name: 'Login' }).click()
    await page.getByLabel('Email address').waitFor()
    expect(await animations()).toEqual([])
  },
)

test('a page of the web opens inside the app, closes itself or by hand, and leads back to where the member was', async () => {
  const phone = await newPhone()
  const { page, context } = phone
  await context.route('**/partner/**', route => {
    // A chain of pages: `first` links to `second`, and any other page links to the address with
    // `_CLOSE`.
    const next = route.request().url().endsWith('first') ? '/partner/second' : '/partner/done_CLOSE'
    return route.fulfill({ contentType: 'text/html', body: `<a href="${next}">Go on</a>` })
  })
  await page.getByText('Skip and look around').click()
  await page.waitForURL('**/Home')
  const origin = new URL(page.url()).origin
  const visit = async (address: string) => {
    await tapNotification(phone, `/RiROZAd2/TavoWebInApp?URL=${encodeURIComponent(address)}`)
    // The pattern has to match to the end of the address, so this also waits until the `URL` input
    // is gone from it.
    await page.waitForURL('**/TavoWebInApp')
  }
  const goOn = page.frameLocator('iframe').getByText('Go on')

  await visit(`${origin}/partner/first`)
  await goOn.click()
  // Just the second page holds a link with `_CLOSE`, so finding it proves that the first link
  // worked. Following it closes the viewer.
  await page.frameLocator('iframe').locator('[href*="_CLOSE"]').click()
  await page.waitForURL('**/Home')

  // The same server under another host name is another origin to the browser. Such a page opens
  // outside the app, and no frame stays behind.
  const foreign = `${origin.replace('localhost', '127.0.0.1')}/partner/first`
  // Waiting starts before the tap, because a page that opens earlier would be missed.
  const outside = context.waitForEvent('page')
  await tapNotification(phone, `/RiROZAd2/TavoWebInApp?URL=${encodeURIComponent(foreign)}`)
  await (await outside).waitForURL(foreign)
  await page.waitForURL('**/Home')
  expect(await page.locator('iframe').count()).toBe(0)

  // An address that is a script must end in a message. The unchanged title shows that it did not
  // run.
  await visit('javascript:top.document.title="taken"')
  await page.getByText('This page cannot be opened.').waitFor()
  expect(await page.title()).toBe('TAVO')
})
