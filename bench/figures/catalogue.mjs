export default async function catalogue({ newPage, local, median, print }) {
  const measure = async (name, ...args) => {
    const page = await newPage('/bench/index.html')
    const result = await page.evaluate(([name, args]) => window.measurements[name](...args), [name, args])
    await page.context().close()
    return result
  }
  await local('catalogue', { coupons: 5000 })

  const bare = median(await measure('pullBare', 7))
  const app = median(await measure('pullThroughApp', 7))
  print(`pulling and storing 5,000 coupons (${app.toFixed(0)} ms) against the bare engine (${bare.toFixed(0)} ms)`, app / bare, 1.25, '×')

  const { longest, coupons, pictures } = await measure('pullCatalogue')
  if (coupons < 4000 || pictures < 4000) throw new Error(`Only ${coupons} coupons and ${pictures} pictures came.`)
  print(`longest pause of the page while ${coupons} coupons and their pictures come`, longest, 50, 'ms')
}
