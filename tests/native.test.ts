import { readdirSync, readFileSync } from 'node:fs'
import { PDFDocument } from 'pdf-lib'
import { expect, test } from 'vitest'
import { DOCUMENT_PATH } from '@/model/operations/profile'
import { arriveAt, button, serverAddress, submitLogin } from './harness/browser'
import { nativePhone, PHONE_BUNDLE } from './harness/native'

async function signedInPhone(email = 'ana@example.com') {
  const phone = await nativePhone()
  await phone.context.route('**/DataActionGetFlashDeal', route => route.abort())
  await phone.native.start()
  await button(phone.page, 'Login').click()
  await submitLogin(phone, email)
  await arriveAt(phone.page, 'Home')
  await expect.poll(() => phone.native.optionsOf('OneSignalCapacitor.login')).toHaveLength(1)
  return phone
}

const notification = (launchURL: string) => ({ notification: { notificationId: '1', launchURL, rawPayload: '{}' }, result: {} })

test('the bundle for phones holds no simulation, console hook or sample data', () => {
  const scripts = readdirSync(`${PHONE_BUNDLE}/assets`).filter(name => name.endsWith('.js'))
  const code = scripts.map(name => readFileSync(`${PHONE_BUNDLE}/assets/${name}`, 'utf8')).join('\n')
  expect(code).toContain('OneSignalCapacitor')
  expect(['tavo.device', '/local/', 'ana@example.com', 'traces'].filter(text => code.includes(text))).toEqual([])
})

test('a member signs in across origins, gets the catalogue, and is still signed in after a restart', async () => {
  const { page, native, context } = await signedInPhone()
  await page.locator('img[src^="blob:"]').first().waitFor()
  const sentNatively = () => native.optionsOf('CapacitorHttp.post').map(({ url }) => String(url).split('Action').at(-1))
  await expect.poll(sentNatively).toContain('GET_ALL_PERKS_INFO_TARGETTED')
  expect(sentNatively()).not.toContain('GET_ALL_PERKS_INFO')
  expect(await context.cookies()).toEqual([])

  native.calls.length = 0
  await native.start()
  await arriveAt(page, 'Home')
  await expect.poll(sentNatively).toContain('GET_ALL_PERKS_INFO_TARGETTED')
  expect(native.optionsOf('OneSignalCapacitor.logout')).toEqual([])
  expect(await button(page, 'Login').count()).toBe(0)
})

test('a tapped notification opens its screen, and the back key leads back', async () => {
  const { page, native } = await signedInPhone()
  await button(page, 'Skip').waitFor()
  await native.emit('App.backButton', { canGoBack: true })
  await button(page, 'Skip').waitFor({ state: 'detached' })
  expect(native.optionsOf('App.exitApp')).toEqual([])

  await native.emit('OneSignalCapacitor.notificationClick', notification('tavo://RiROZAd2/FAQs'))
  await arriveAt(page, 'FAQs')
  await native.emit('App.backButton', { canGoBack: true })
  await arriveAt(page, 'Home')
})

test('a link opens its screen from a cold start, and while the app runs', async () => {
  const { page, native } = await nativePhone()
  await native.start(`${serverAddress()}/RiROZAd2/Home`)
  await arriveAt(page, 'Home')
  await native.start()
  await button(page, 'Login').click()
  await arriveAt(page, 'Login')
  await native.emit('App.appUrlOpen', { url: 'tavo://RiROZAd2/Home' })
  await arriveAt(page, 'Home')
})

test('without its id, a social sign-in is switched off and says so', async () => {
  const { page, native } = await nativePhone()
  await native.start(`${serverAddress()}/RiROZAd2/Login`)
  await button(page, 'Login with Google').click()
  await page.getByText('You cannot use a Google account in this app.').waitFor()
  expect(native.optionsOf('SocialLogin.initialize')).toEqual([])
})

test('a member pays a renewal in the phone’s browser, opens the personal details as a PDF, and signs out', async () => {
  const { page, native } = await signedInPhone('ben@example.com')
  const openScreen = (name: string) => native.emit('OneSignalCapacitor.notificationClick', notification(`tavo://RiROZAd2/${name}`))

  await openScreen('OnlineRenewal')
  await page.getByRole('button', { name: /2026 2039/ }).click()
  await button(page, 'Renew Card').click()
  await expect.poll(() => native.optionsOf('InAppBrowser.openWebView')).toHaveLength(1)
  expect(native.optionsOf('InAppBrowser.openWebView')).toMatchObject([{ enableZoom: true, activeNativeNavigationForWebview: true }])
  const paymentPage = String(native.optionsOf('InAppBrowser.openWebView')[0]?.url)
  await native.emit('InAppBrowser.urlChangeEvent', { url: paymentPage })
  const { url: lastPage } = await fetch(`${paymentPage}/pay`, { method: 'POST' })
  expect(native.optionsOf('InAppBrowser.close')).toEqual([])
  // The browser must close at once, however long the cards take to come.
  const releaseCards = native.hold('AccountDetails')
  await native.emit('InAppBrowser.urlChangeEvent', { url: lastPage })
  await expect.poll(() => native.optionsOf('InAppBrowser.close')).toHaveLength(1)
  await native.emit('InAppBrowser.closeEvent', { url: lastPage })
  releaseCards()
  await page.getByText('Your card has been renewed.').waitFor()
  expect(native.optionsOf('InAppBrowser.close')).toHaveLength(1)

  await openScreen('DownloadPersonalDetails')
  await page.getByRole('switch', { name: /2026 2039/ }).click()
  await button(page, 'Download').click()
  await button(page, 'Open 5888 0100 2026 2039').click()
  await expect.poll(() => native.optionsOf('FileViewer.openDocumentFromLocalPath')).toHaveLength(1)
  const file = native.files.get(String(native.optionsOf('FileViewer.openDocumentFromLocalPath')[0]?.path))
  expect((await PDFDocument.load(file ?? '')).getTitle()).toBe('TAVO personal details')

  // On Android this would also end the app's own session.
  expect(native.optionsOf('InAppBrowser.clearAllCookies')).toEqual([])
  await openScreen('CardDetails')
  await button(page, 'Got it').click()
  native.calls.length = 0
  await button(page, 'Logout').click()
  await arriveAt(page, 'Login')
  for (const name of ['OneSignalCapacitor.logout', 'InAppBrowser.clearAllCookies', 'InAppBrowser.clearCache']) {
    await expect.poll(() => native.optionsOf(name)).not.toEqual([])
  }

  await expect.poll(() => native.files.size).toBe(0)

  await native.start()
  await button(page, 'Login').waitFor()
  expect(native.optionsOf('OneSignalCapacitor.login')).toEqual([])
  const document = `${serverAddress()}${DOCUMENT_PATH}?InCardno=5888010020262039&InDOB=11031984`
  expect((await native.fetch(document)).status).toBe(403)
})
