// @vitest-environment happy-dom

import { accounts } from '@server/sample/accounts'
import { beforeEach, expect, test } from 'vitest'
import { screens } from '@/flows/screens'
import { type LocalServer, newPhone, signInAs } from './harness/phone'
import { goTo, shown, startApp, tap, type } from './harness/screen'

/** Answers that the real server may give and the local one does not, and what the member sees then. */

interface Case {
  operation: string
  outputs: object
  /** The signed-in member opens this screen, and does this there. */
  screen: string
  inputs?: object
  act?: () => Promise<void>
  sees: string
}

const [ana] = accounts

let phone: LocalServer
beforeEach(async () => {
  phone = await newPhone()
  await signInAs(ana.email)
})

const cases: Record<string, Case> = {
  'a mail is sent without a code': {
    operation: 'UpdateEmailPreferSendEmail',
    outputs: {},
    screen: 'EmailPreference',
    inputs: { InRegisteredEmail: ana.email },
    act: () => type('Email address', 'new@example.com').then(() => tap('Confirm')),
    sees: 'We have sent a link to new@example.com.',
  },
  'a preference is saved without a code': {
    operation: 'SecurityPreferenceCreate',
    outputs: {},
    screen: 'PromoPreference',
    act: () => tap('Next'),
    sees: 'Your promo preferences are saved.',
  },
}

test.each(Object.entries(cases))('%s', async (_, { operation, outputs, screen, inputs, act, sees }) => {
  await startApp('Home', screens)
  await goTo(screen, inputs)
  await phone.local('answers', { operation, outputs })
  await act?.()
  expect(shown()).toContain(sees)
})
