// @vitest-environment happy-dom
import { newPhone, signInAs } from '@tests/harness/phone'
import { goTo, perform, shown, startApp } from '@tests/harness/screen'
import { expect, test } from 'vitest'
import { currentScreen } from '@/runtime/navigation'
import { view } from '@/runtime/view'
import { LocalUserSocialEmail } from '@/store/tables'
import { EmailPreferencePreview } from './EmailPreferencePreview'

const ANA = 'ana@example.com'

// Choice 0 matches no social account, so the message falls back to the old and the new address,
// joined by a space. Choice 7 matches the row stored below and shows its social address instead.
test.each([
  [0, 'old@example.com new@example.com'],
  [7, 'ana@social.example'],
])('choice %i is shown as "%s"', async (choice, message) => {
  await newPhone()
  await startApp('Home', { EmailPreference: view(EmailPreferencePreview, () => null) })
  await signInAs(ANA)
  await LocalUserSocialEmail.CreateOrUpdate({ Id: 7, RegisteredEmail: ANA, SocialLink: '2', SocialEmail: 'ana@social.example' })
  await goTo('EmailPreference', { InRegisteredEmail: ANA, InDOVEmail: 'old@example.com' })
  // The view draws nothing, so there is no form to fill in. The fields are set on the screen's
  // object itself before its handler runs.
  const screen = currentScreen()?.instance.part as EmailPreferencePreview
  await perform(() => Object.assign(screen, { choice, DOVEmailAddress: 'new@example.com' }).SaveChangesOnClick())
  expect(shown()).toContain(message)
})
