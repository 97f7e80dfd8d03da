// @vitest-environment happy-dom
import { newPhone } from '@tests/harness/phone'
import { perform, screenName, startApp, stub } from '@tests/harness/screen'
import { expect, test } from 'vitest'
import { openLink } from './links'

// A refused address leaves the app where it was, so `Home` in the second column means that nothing
// opened. The fourth row begins with the app's own origin but continues into a longer host name,
// so comparing prefixes alone would wrongly accept it.
test.each([
  ['tavo://RiROZAd2/ResetPassword?x=1', 'ResetPassword'],
  [`${location.origin}/RiROZAd2/ResetPassword`, 'ResetPassword'],
  [`${location.origin}/RiROZAd2/Login`, 'Login'],
  [`${location.origin}.evil.example/RiROZAd2/ResetPassword`, 'Home'],
  ['https://evil.example/RiROZAd2/ResetPassword', 'Home'],
  ['tavo://RiROZAd2/TavoWebInApp?URL=https://evil.example', 'Home'],
  ['tavo://RiROZAd2/ResetPassword/../Coupons', 'Home'],
])('the link %s leads from Home to %s', async (address, screen) => {
  await newPhone()
  await startApp('Home', { ResetPassword: stub('ResetPassword') })
  await perform(() => openLink(address))
  expect(screenName()).toBe(screen)
})
