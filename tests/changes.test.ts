import { beforeEach, expect, test } from 'vitest'
import {
  catalogueStored,
  failAfterwards,
  latestCode,
  local,
  loseLine,
  memberPhone,
  outbox,
  type Phone,
  repeatCall,
  restoreLine,
  withholdAnswer,
} from './harness/browser'
import { keepFromMidnight } from './harness/calls'
import { agree, choose, fill, inOrder, openTab, redeemCoupon, type Step, see, signIn, tap } from './harness/steps'

/** Changes that would cost a member points, a reward or the account, if they were done twice, lost or called refused. */
interface Change {
  email: string
  /** Goes from any tab to where the change is made. */
  begin: Step
  /** Makes the change, up to the tap that sends `operation`. */
  make: Step
  operation: string
  /** What the member reads when the server's answer arrives. */
  outcome: string
  /** From any tab: the member sees that the change was made, once, or gets what must be shown at the till. */
  check: Step
  /** The same for a member who has seen the outcome, where that is another way. */
  afterwards?: Step
}

/** Answers the question, then enters the code, as far as they are asked for. */
const confirm: Step = async phone => {
  const field = (name: string) => phone.page.getByRole('textbox', { name })
  const [question, code] = [field('Your answer'), field('Six-digit code')]
  await question.or(code).waitFor()
  if (await question.isVisible()) await inOrder(fill({ 'Your answer': 'Orla' }), tap('Confirm'))(phone)
  else await inOrder(fill({ 'Six-digit code': await latestCode() }), tap('Confirm'))(phone)
}

const backToTabs: Step = async ({ page }) => {
  await page.goBack()
  const tabs = page.getByRole('navigation')
  await expect.poll(async () => (await tabs.isVisible()) || (await page.goBack().then(() => false))).toBe(true)
}

const openCoupon = inOrder(catalogueStored, openTab('Coupons'), choose('SHOW APP'), tap(/birthday cake/), redeemCoupon)
const openPerk = (headline: string) => inOrder(catalogueStored, openTab('Perks'), choose('By Category'), tap(new RegExp(headline)))
const openJourney = inOrder(openTab('Home'), tap(/TAVO Journey/))

const redeem = (label: string, code: string) =>
  inOrder(({ page }) => page.getByLabel(label).pressSequentially('125050'), fill({ 'Merchant code': code }), tap('REDEEM'))

const changes: Record<string, Change> = {
  'points are transferred': {
    email: 'ana@example.com',
    begin: inOrder(openTab('Account'), tap('Points Transfer')),
    make: inOrder(
      fill({ 'Card number': '5888010020262015', 'Name on card': 'Ben S Cruz', 'Points to transfer': '100' }),
      tap('Transfer points'),
      confirm,
    ),
    operation: 'PointsTransfer',
    outcome: 'You have successfully transferred 100.00 points',
    check: inOrder(openTab('Account'), see('1,150.75')),
  },
  'a card is blocked': {
    email: 'ben@example.com',
    begin: inOrder(openTab('Account'), tap('Block Lost Card')),
    make: inOrder(tap(/2026 2015/, 'Block card', 'YES'), confirm),
    operation: 'LostCard',
    outcome: 'has been blocked',
    check: inOrder(openTab('Account'), tap('Block Lost Card'), ({ page }) =>
      page.getByRole('button', { name: /2026 2015.*Blocked/, disabled: true }).waitFor(),
    ),
  },
  'a card is added': {
    email: 'ben@example.com',
    begin: inOrder(openTab('Account'), tap('My cards', 'Add Another Card')),
    make: inOrder(
      fill({ 'Card number': '5888000120266021', 'Name on card': 'BEN S CRUZ', 'Birth date': '1984-11-03' }),
      tap('Add card'),
      confirm,
    ),
    operation: 'AddCard',
    outcome: 'Your card is successfully registered in this account.',
    check: inOrder(openTab('Account'), tap('My cards', /2026 6021/)),
  },
  'a card is removed': {
    email: 'ben@example.com',
    begin: inOrder(openTab('Account'), tap('My cards', 'Remove card 5888 0001 2026 2021')),
    make: inOrder(confirm, tap('YES')),
    operation: 'RemoveCard',
    outcome: 'Card is successfully removed from this account.',
    check: inOrder(openTab('Account'), tap('My cards'), see('5888 0100 2026 2039'), ({ page }) =>
      expect.poll(() => page.getByText('5888 0001 2026 2021').count()).toBe(0),
    ),
  },
  'the password is changed': {
    email: 'ana@example.com',
    begin: inOrder(openTab('Account'), tap(/^Update Account/, 'Login Details', /^Edit password/)),
    make: inOrder(
      fill({ 'Current password': 'Orla-2026', 'New password': 'Mango-2027', 'New password again': 'Mango-2027' }),
      agree,
      tap('Save changes'),
      confirm,
    ),
    operation: 'ChangePasswordAction',
    outcome: 'we do not know whether your password was changed',
    check: inOrder(openTab('Account'), tap('Logout'), signIn('ana@example.com', 'Mango-2027'), see('Picks For You')),
  },
  'the login address is changed': {
    email: 'ana@example.com',
    begin: inOrder(openTab('Account'), tap(/^Update Account/, 'Login Details', /^Edit email/)),
    make: inOrder(
      fill({ 'New email address': 'ana.reyes@example.com', 'New email address again': 'ana.reyes@example.com' }),
      agree,
      tap('Save changes'),
    ),
    operation: 'ChangeEmail',
    outcome: 'Change email address successful.',
    check: inOrder(openTab('Account'), tap(/^Update Account/, 'Login Details'), see('ana.reyes@example.com'), async () =>
      expect.poll(async () => (await outbox()).filter(({ link }) => link?.includes('CEMAIL'))).toHaveLength(1),
    ),
  },
  'a coupon is claimed': {
    email: 'ana@example.com',
    begin: openCoupon,
    make: inOrder(({ page }) => page.getByRole('textbox').pressSequentially('90000'), tap('SUBMIT')),
    operation: 'ClaimCoupon',
    outcome: 'Present this message to the cashier',
    check: inOrder(openCoupon, see('Present this message to the cashier')),
  },
  'a perk is redeemed': {
    email: 'ana@example.com',
    begin: inOrder(openPerk('Your second coffee is free'), tap('REDEEM')),
    make: redeem('Total amount (at least ₱150.00)', 'KAPE-TAL'),
    operation: 'InsertRedeemedPerks',
    outcome: 'Perk redeemed',
    check: inOrder(openPerk('Your second coffee is free'), tap('SHOW RECEIPT'), see('Perk redeemed')),
  },
  'a flash deal is redeemed': {
    email: 'ana@example.com',
    begin: inOrder(openPerk('Iced latte at ₱49'), tap('REDEEM')),
    make: redeem('Total amount (at least ₱49.00)', 'KAPE-TAL'),
    operation: 'InsertRedeemedPerks',
    outcome: 'Perk redeemed',
    check: inOrder(openPerk('Iced latte at ₱49'), tap('REDEEM', 'REDEEM'), see('Perk redeemed')),
    afterwards: inOrder(openPerk('Iced latte at ₱49'), tap('SHOW RECEIPT'), see('Perk redeemed')),
  },
  'a reward is redeemed': {
    email: 'ana@example.com',
    begin: inOrder(openJourney, tap('Skyline Dash Express', 'OK')),
    make: tap('Claim your miles', 'Redeem'),
    operation: 'RedeemPromo',
    outcome: 'This is your voucher code.',
    check: inOrder(openJourney, choose('Redeemed'), tap(/Express Redeemed/), see('SKY')),
  },
}

/** Makes a change whose answer is broken, reads what the app says, and goes back to the tabs. Returns whether the member has seen the outcome. */
async function makeAndLeave(phone: Phone, { make, outcome }: Change): Promise<boolean> {
  await make(phone)
  const seen = phone.page.getByText(outcome).first()
  await seen
    .or(phone.page.getByText(/we do not know whether|could not confirm/))
    .first()
    .waitFor()
  const hasSeen = await seen.isVisible()
  const ok = phone.page.getByRole('button', { name: /^ok(ay)?$/i })
  if (await ok.isVisible()) await ok.click()
  await inOrder(restoreLine, backToTabs)(phone)
  return hasSeen
}

/** Each breaks the change once it has reached the server. They return whether the member has seen the outcome. */
const disturbances: Record<string, (phone: Phone, change: Change) => Promise<boolean>> = {
  async 'a request that arrives twice'(phone, { make, operation, outcome }) {
    await repeatCall(phone, operation)
    await inOrder(make, see(outcome), ({ visit }) => visit('/'))(phone)
    return true
  },
  async 'a lost answer, then back'(phone, change) {
    await loseLine(phone, change.operation)
    return makeAndLeave(phone, change)
  },
  async 'a server that fails afterwards'(phone, change) {
    await failAfterwards(phone, change.operation)
    return makeAndLeave(phone, change)
  },
  async 'a restart before the answer'(phone, { make, operation }) {
    const { handled } = await withholdAnswer(phone, operation)
    await make(phone)
    await handled
    await phone.visit('/')
    return false
  },
}

const cases = Object.entries(changes).flatMap(([name, change]) =>
  Object.entries(disturbances).map(([disturbance, disturb]) => ({ name, disturbance, disturb, change })),
)

beforeEach(() => keepFromMidnight(local))

test.each(cases)('$name once, in spite of $disturbance', async ({ change, disturb }) => {
  const phone = await memberPhone(change.email)
  await change.begin(phone)
  const hasSeen = await disturb(phone, change)
  await ((hasSeen && change.afterwards) || change.check)(phone)
})
