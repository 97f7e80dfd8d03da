import { catalogueStored, tapButton } from '../timing.mjs'

/** Runs in the page: taps, and returns the milliseconds until the card side has been painted. */
async function timeUntilCard(tap) {
  const start = performance.now()
  new Function(`return (${tap})`)()('Virtual Card')
  const isDrawn = () => document.querySelector('[class*=_tilted_]')?.checkVisibility({ visibilityProperty: true })
  while (!isDrawn()) await new Promise(requestAnimationFrame)
  await new Promise(requestAnimationFrame)
  return performance.now() - start
}

export default async function virtualCard({ address, memberPage, local, median, print }) {
  const page = await memberPage()
  await catalogueStored(page)
  await page.evaluate(() => store.query("INSERT INTO LocalAppTutorial (Description) VALUES ('ACCOUNT')"))
  await page.unrouteAll()
  for (const operation of ['SecurityKey', 'GetTotalSpending', 'GetServerDate'])
    await local('answers', { operation, delay: 60_000, times: 100 })

  // Each run loads the app anew, so the tap also has to load the screen's code.
  const times = []
  for (let run = 0; run < 7; run++) {
    await page.goto(`${address}/RiROZAd2/CardDetails`)
    await page.getByText('POINTS BALANCE').waitFor()
    times.push(await page.evaluate(timeUntilCard, String(tapButton)))
  }
  print('tap on the virtual card until its card side is drawn, the server silent', median(times), 500, 'ms')
}
