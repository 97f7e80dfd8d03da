const PAIRS = 9

export default async function catalogue({ newPage, local, median, print }) {
  await local('catalogue', { coupons: 5000 })

  const [bare, app] = [await newPage('/bench/index.html'), await newPage('/bench/index.html')]
  const pairs = []
  // In turns, so that a slow moment of the machine does not meet one side alone.
  for (let pair = 0; pair < PAIRS; pair++) {
    const bareTime = await bare.evaluate(() => window.measurements.pullBare())
    pairs.push({ bareTime, appTime: await app.evaluate(() => window.measurements.pullThroughApp()) })
  }
  await Promise.all([bare, app].map(page => page.context().close()))
  const [appTime, bareTime] = [median(pairs.map(pair => pair.appTime)), median(pairs.map(pair => pair.bareTime))]
  const ratio = median(pairs.map(pair => pair.appTime / pair.bareTime))
  print(
    `pulling and storing 5,000 coupons (${appTime.toFixed(0)} ms) against the bare engine (${bareTime.toFixed(0)} ms)`,
    ratio,
    1.25,
    '×',
  )

  const page = await newPage('/bench/index.html')
  const { longest, coupons, pictures } = await page.evaluate(() => window.measurements.pullCatalogue())
  if (coupons < 4000 || pictures < 4000) throw new Error(`Only ${coupons} coupons and ${pictures} pictures came.`)
  print(`longest pause of the page while ${coupons} coupons and their pictures come`, longest, 50, 'ms')
}
