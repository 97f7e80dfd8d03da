import { gzipSync } from 'node:zlib'

export default async function firstLoad({ address, newPage, print }) {
  const page = await newPage()
  const sizes = []
  page.context().on('response', response => {
    // The database engine is loaded with its worker.
    if (/\.(js|css|html)$|\/$/.test(response.url()) && !/worker|sqlite/.test(response.url())) {
      sizes.push(response.body().then(body => gzipSync(body).length))
    }
  })
  await page.goto(address)
  await page.locator('.swiper-slide img').first().waitFor()
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0)
  print('code of the first screen, compressed, without the database engine', total / 1000, 220, 'kB')
}
