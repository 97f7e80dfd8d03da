/*
 * Leads one new member through the app on a single phone, from a look around as a guest to a
 * sign-out, and then signs in a second member to see what is left of the first. Everything happens
 * in one test because each part needs what the earlier ones left on the phone and the server: the
 * card, the saved coupon, the transferred points and the changed password. The steps come from the
 * harness and are bound to the phone by `does`, which runs them in order. `keptOn` gathers the
 * phone's data into one text that can be searched.
 */
import { cardsToRegister } from '@server/registration/sampleCards'
import { expect, test } from 'vitest'
import { scan } from './harness/barcodes'
import { arriveAt, calls, catalogueStored, cutOff, newPhone, type Phone } from './harness/browser'
import {
  agree,
  answerQuestions,
  choose,
  enterCode,
  fill,
  inOrder,
  openMail,
  openTab,
  redeemCoupon,
  type Step,
  see,
  signIn,
  tap,
} from './harness/steps'

const { number: CARD } = cardsToRegister.byCode
const EMAIL = 'fe@example.com'
const [FIRST_PASSWORD, SECOND_PASSWORD] = ['First-2026', 'Second-2027']
const [COUPON, PERK] = [/birthday cake/, /Your second coffee is free/]

/** Every text and number that the phone keeps, but for the receipts and open changes, which stay for two days. */
async function keptOn({ page, query }: Phone): Promise<string> {
  const tables = await query("SELECT name FROM sqlite_master WHERE type = 'table' AND name <> 'TAVO_I3S_OPENCHANGES'")
  // Each row is led by its table's name, so that a find can be traced. The filter drops blobs and
  // also nulls, because `typeof null` is 'object'.
  const rowsOf = async (name: unknown) =>
    (await query(`SELECT * FROM "${name}"`)).map(row => [name, ...row.filter(it => typeof it !== 'object')])
  const storage = await page.evaluate(() => [{ ...localStorage }, { ...sessionStorage }])
  return JSON.stringify([await Promise.all(tables.map(([name]) => rowsOf(name))), storage])
}

// The limit is seven minutes for the whole story.
test('one person’s whole story, and then somebody else on the same phone', { timeout: 420_000 }, async () => {
  // Flash deals and tutorials pop up at moments of their own. The Home tests cover them.
  const phone = await newPhone(context => context.route('**/DataActionGetFlashDeal', route => route.abort()))
  const { page, context, query } = phone
  // Playwright runs this whenever the button is in the way of another action. A tutorial can thus
  // appear at any step without the steps having to expect it.
  await page.addLocatorHandler(page.locator('[class*=_tutorialButtons_] button').first(), skip => skip.click())
  const does = (...steps: Step[]) => inOrder(...steps)(phone)

  // She looks around as a guest.
  await does(tap('Skip and look around'), catalogueStored, openTab('Coupons'), choose('SHOW APP'), see('birthday cake'))
  await does(openTab('Perks'), choose('By Category'), see('Your second coffee is free'))

  // She registers her card, and signs in.
  await does(openTab('Account'), tap('Login', 'Register'), fill({ 'Card number': CARD }), tap('CONTINUE'))
  await does(fill({ 'Name on card': 'Fe A Navarro' }), tap('Next'), enterCode, see('09/05/1995'))
  await does(fill({ 'Email address': EMAIL, Password: FIRST_PASSWORD, 'Password again': FIRST_PASSWORD }), agree, tap('NEXT', 'YES'))
  await does(tap('OK'), openMail('activate'), signIn(EMAIL, FIRST_PASSWORD))
  await arriveAt(page, 'LoginValidationStage3')
  await does(agree, tap('Next'), answerQuestions, tap('Save', 'OK', 'Skip'))
  await arriveAt(page, 'Home')

  // She shows her card at the till.
  await does(openTab('Account'), tap('Show card'))
  await page.getByText('Double tap the card').dblclick()
  // The code is read from a picture of the screen, as a till would do it, and not from the page's
  // elements. The poll takes new pictures until exactly one code can be read.
  await expect.poll(async () => scan(await page.screenshot(), 'QRCode')).toHaveLength(1)

  // She saves a coupon, and claims it.
  await does(openTab('Coupons'), choose('SHOW APP'), tap(/^Save .*birthday cake/), choose('SAVED'), tap(COUPON), redeemCoupon)
  await page.getByRole('textbox').pressSequentially('500000')
  await does(tap('SUBMIT'), see('Congratulations!'), ({ visit }) => visit('/'))

  // She redeems a perk without a connection. It reaches the server when she is online again.
  await does(openTab('Perks'), choose('By Category'), see('Your second coffee is free'))
  await cutOff(context)
  // Blocking the requests is not enough, because the app also asks the device whether it is
  // online. Both have to change for it to keep the perk on the phone.
  await page.evaluate(() => Object.assign(Reflect.get(window, 'device'), { online: false }))
  await does(
    tap(PERK, 'REDEEM'),
    fill({ 'Total amount (at least ₱150.00)': '250.00', 'Merchant code': 'KAPE-TAL' }),
    tap('REDEEM'),
    see('kept on this phone'),
  )
  // The requests are let through before the device reports a connection, so the first attempt to
  // send can succeed. Only this pattern is removed, so the block on flash deals from the start of
  // the test stays.
  await context.unroute('**/screenservices/**')
  await page.evaluate(() => Object.assign(Reflect.get(window, 'device'), { online: true }))
  await expect.poll(() => query('SELECT * FROM LocalPerksTransactions')).toEqual([])
  // An empty table alone could also mean that the perk was lost. The single call shows that it was
  // sent, and sent once.
  expect((await calls()).filter(name => name === 'INSERT_ALL_PERKS_REDEMPTIONS')).toHaveLength(1)
  await does(tap('Done', 'Close'))

  // She transfers points, and changes her password.
  await does(openTab('Account'), tap('Points Transfer'))
  await does(fill({ 'Card number': '5888010020261017', 'Name on card': 'Ana L Reyes', 'Points to transfer': '10' }), tap('Transfer points'))
  await does(
    fill({ 'Your answer': 'Mangosteen' }),
    tap('Confirm'),
    see('You have successfully transferred 10.00 points'),
    tap('OK', 'Back'),
    see('50.00'),
  )
  await does(tap(/^Update Account/, 'Login Details', /^Edit password/))
  await does(fill({ 'Current password': FIRST_PASSWORD, 'New password': SECOND_PASSWORD, 'New password again': SECOND_PASSWORD }))
  // The app asks for a new sign-in after the change, and it is done with the second password,
  // which shows that the server took it.
  await does(agree, tap('Save changes'), enterCode, tap('OK'), signIn(EMAIL, SECOND_PASSWORD))

  // She renews her card, and signs out.
  await does(openTab('Account'), tap('Online Renewal', /2026 6031/, 'Renew Card'))
  // The payment page is in a frame of its own, which a search in the page itself does not enter.
  await page.frameLocator('iframe').getByRole('button', { name: 'Pay' }).click()
  await does(see('Your card has been renewed.'), tap('Back', /^Update Account/, 'Personal Details'), see('How we reach you'))
  await does(({ visit }) => visit('/'), openTab('Account'))
  // Proves that `keptOn` does find her card while she is signed in. Without this, the last check
  // would also pass if the search looked in the wrong place.
  expect(await keptOn(phone)).toContain(CARD)
  await does(tap('Logout'))

  // Ana meets nothing of her, but her points.
  await does(signIn('ana@example.com'), openTab('Account'), see('1,260.75'))
  await does(openTab('Coupons'), choose('SAVED'), see('No coupons to show'))
  await does(openTab('Perks'), choose('By Category'), tap(PERK, 'REDEEM'), see('5888 0100 2026 1017'))
  // With the `g` flag, `match` gives null when there is no find, which is what has to come out.
  // Otherwise it gives each find with up to 80 characters before it, enough to see the table it
  // was left in.
  expect(
    (await keptOn(phone)).match(new RegExp(`.{0,80}(${CARD}|${EMAIL}|Navarro|${FIRST_PASSWORD}|${SECOND_PASSWORD}).{0,20}`, 'gi')),
  ).toBeNull()
})
