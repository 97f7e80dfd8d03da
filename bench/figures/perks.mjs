import { longestPause, scrollIn, silenceServer, tapButton, timeUntilRows } from '../timing.mjs'

export default async function perks({ local, memberPage, median, print }) {
  /** A member's phone with this many perks, their pictures and their ranking. */
  async function phoneWith(perks) {
    await local('catalogue', { perks })
    const page = await memberPage()
    const stored = async table => {
      const count = () => page.evaluate(async table => (await store.query(`SELECT COUNT(*) FROM ${table}`))[0][0], table)
      while ((await count()) < perks * 0.9) await page.waitForTimeout(500)
    }
    await stored('LocalPerksImages')
    await page.evaluate(tapButton, 'Perks')
    await stored('LocalPerksRedemptions')
    await page.waitForLoadState('networkidle')
    return page
  }

  async function openHome(page) {
    await page.evaluate(tapButton, 'Home')
    await page.getByText('TAVO Journey').waitFor()
    // Home's own pictures must not be counted.
    await page.waitForTimeout(500)
  }

  async function tabTime(page) {
    await silenceServer(page)
    const times = []
    for (let run = 0; run < 9; run++) {
      await openHome(page)
      times.push(await timeUntilRows(page, tapButton, 'Perks'))
    }
    return median(times)
  }

  const small = await phoneWith(100)
  const few = await tabTime(small)
  await small.context().close()

  const page = await phoneWith(10_000)
  // With the server still there, so that the countdowns run.
  const pause = await longestPause(page, () => scrollIn(page, 300))
  const many = await tabTime(page)
  print('tap on Perks until its rows are drawn with pictures, 10,000 cached', many, 200, 'ms')
  print(`the same against 100 cached (${few.toFixed(0)} ms)`, many / few, 1.25, '×')
  print('longest pause while 300 perks are scrolled in', pause, 50, 'ms')
}
