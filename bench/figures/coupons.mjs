import { catalogueStored, longestPause, scrollIn, silenceServer, tapButton, timeUntilRows } from '../timing.mjs'

const RUNS = 9

/** These run in the page. */
function search(text) {
  const field = document.querySelector('input[type=search]')
  field.value = text
  field.dispatchEvent(new InputEvent('input', { bubbles: true }))
  field.form.requestSubmit()
}
const openOffers = () => [...document.querySelectorAll('header button')].find(it => it.textContent === 'Offers').click()
const brandsRead = () => document.querySelector('select[aria-label=Brand][aria-busy=false]') !== null
const cardInView = () => document.querySelector('.swiper-slide-active article')?.getAttribute('aria-label')

export default async function coupons({ memberPage, local, median, print }) {
  /** A phone with a catalogue of this size and all its pictures, and no connection. */
  async function phoneWith(coupons) {
    await local('catalogue', { coupons })
    const page = await memberPage()
    await catalogueStored(page)
    await page.evaluate(() => store.query("INSERT INTO LocalAppTutorial (Description) VALUES ('COUPONS'), ('OFFERS')"))
    await silenceServer(page)
    return page
  }
  const [small, large] = [await phoneWith(100), await phoneWith(10_000)]

  /** The time until the rows are there. It then lets the screen finish, so the next measurement starts from rest. */
  async function timeOf(page, act, argument) {
    const time = await timeUntilRows(page, act, argument)
    await page.waitForFunction(brandsRead)
    await page.waitForTimeout(300)
    return time
  }

  // The two phones take turns, so a change in the machine's load hits both.
  const times = { coupons: [[], []], offers: [[], []] }
  for (let run = 0; run < RUNS; run++) {
    for (const [at, page] of [small, large].entries()) {
      times.coupons[at].push(await timeOf(page, tapButton, 'Coupons'))
      times.offers[at].push(await timeOf(page, openOffers))
    }
  }
  for (const [name, both] of Object.entries(times)) {
    const [few, many] = both.map(median)
    print(`tap until the first ${name} are drawn, 10,000 cached`, many, 200, 'ms')
    print(`the same against 100 cached (${few.toFixed(0)} ms)`, many / few, 1.25, '×')
  }

  // Words that few coupons have, so the whole list is searched.
  await timeOf(large, tapButton, 'Coupons')
  const searches = []
  for (let run = 0; run < RUNS; run++) searches.push(await timeOf(large, search, `vitamins (${100 + run})`))
  print('a search in 10,000 coupons, until its rows are drawn', median(searches), 200, 'ms')

  await timeOf(large, tapButton, 'Coupons')
  print('longest pause of the page while 300 coupons are scrolled in', await longestPause(large, () => scrollIn(large, 300)), 50, 'ms')
  const pictures = await large.evaluate(() => document.querySelectorAll('li img').length)
  print('pictures that are held after that', pictures, 40, '')

  await large.evaluate(() => document.querySelectorAll('ion-content li')[270].querySelector('button').click())
  await large.waitForFunction(cardInView)
  await large.waitForTimeout(500)
  const swiping = await longestPause(large, async () => {
    for (let swipe = 0; swipe < 20; swipe++) {
      const before = await large.evaluate(cardInView)
      await large.mouse.move(330, 400)
      await large.mouse.down()
      await large.mouse.move(60, 400, { steps: 8 })
      await large.mouse.up()
      while ((await large.evaluate(cardInView)) === before) await large.waitForTimeout(50)
      await large.waitForTimeout(350)
    }
  })
  print('longest pause of the page while 20 of their cards are swiped', swiping, 50, 'ms')
}
