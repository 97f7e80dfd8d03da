import { spawn } from 'node:child_process'
import { gzipSync } from 'node:zlib'
import { chromium } from 'playwright-core'

/** Measures in a real browser and prints each figure beside its limit. */

const server = spawn(process.execPath, ['dist/bench/server/main.js'], { env: { ...process.env, PORT: '0' } })
const address = await new Promise((resolve, reject) => {
  server.stdout.on('data', data => {
    const found = /http:\/\/localhost:\d+/.exec(String(data))
    if (found) resolve(found[0])
  })
  server.on('exit', () => reject(new Error('The local server did not start.')))
})
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM })
const median = times => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]
let failed = false

function print(what, value, limit, unit) {
  const kept = value <= limit
  failed ||= !kept
  console.log(
    `${kept ? 'ok  ' : 'OVER'} ${what.padEnd(64)} ${value.toFixed(unit === '×' ? 2 : 0).padStart(6)} ${unit.padEnd(2)}  limit ${limit} ${unit}`,
  )
}

async function newPage(path) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  const page = await context.newPage()
  await page.goto(address + path)
  return page
}

async function storing() {
  const page = await newPage('/bench/index.html')
  const run = (name, ...args) => page.evaluate(([name, args]) => window.measurements[name](...args), [name, args])
  const bare = median(await run('storeBare', 5000, 5))
  const app = median(await run('storeThroughApp', 5000, 5))
  print(`storing 5,000 coupons (${app.toFixed(0)} ms) against the bare engine (${bare.toFixed(0)} ms)`, app / bare, 1.5, '×')
  await page.context().close()
}

async function listing() {
  const page = await newPage('/bench/index.html')
  const few = median(await page.evaluate(() => window.measurements.firstPage(100, 21)))
  const many = median(await page.evaluate(() => window.measurements.firstPage(10_000, 21)))
  print(`first page of 10,000 coupons (${many.toFixed(1)} ms) against 100 (${few.toFixed(1)} ms)`, many / few, 1.5, '×')
  await page.context().close()
}

async function pulling() {
  const catalogue = { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify({ coupons: 5000 }) }
  await fetch(`${address}/local/catalogue`, catalogue)
  const page = await newPage('/bench/index.html')
  const { longest, coupons, pictures } = await page.evaluate(() => window.measurements.pullCatalogue())
  if (coupons < 4000 || pictures < 4000) throw new Error(`Only ${coupons} coupons and ${pictures} pictures came.`)
  print(`longest pause of the page while ${coupons} coupons and their pictures come`, longest, 50, 'ms')
  await page.context().close()
}

async function firstLoad() {
  const context = await browser.newContext()
  const page = await context.newPage()
  const sizes = []
  context.on('response', response => {
    // The database engine comes with its own worker.
    if (/\.(js|css|html)$|\/$/.test(response.url()) && !/worker|sqlite/.test(response.url())) {
      sizes.push(response.body().then(body => gzipSync(body).length))
    }
  })
  await page.goto(address)
  await page.locator('.swiper-slide img').first().waitFor()
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0)
  print('code of the first screen, compressed, without the database engine', total / 1000, 350, 'kB')
  await context.close()
}

/** From the start of the app until all that Home shows first is drawn. */
async function returningMember() {
  const page = await newPage('/')
  await page.getByRole('button', { name: 'Login' }).click()
  await page.getByLabel('Email address').fill('ana@example.com')
  await page.getByRole('textbox', { name: 'Password' }).fill('Orla-2026')
  await page.getByRole('button', { name: 'Login', exact: true }).click()
  await page.getByRole('button', { name: 'Skip' }).click()
  const drawn = () => {
    const places = [...document.querySelectorAll('.home .picture')].filter(place => place.getBoundingClientRect().top < innerHeight)
    const isDrawn = place => place.firstChild?.complete && place.firstChild.naturalWidth > 0
    return document.querySelectorAll('.home section').length === 3 && places.every(isDrawn) && performance.now()
  }
  await page.waitForFunction(drawn)
  await page.route('**/screenservices/**', route => route.abort())
  const times = []
  for (let run = 0; run < 7; run++) {
    await page.goto(address)
    times.push(await (await page.waitForFunction(drawn)).jsonValue())
  }
  print('a returning member’s Home, filled from the tables, every call failing', median(times), 1000, 'ms')
  await page.context().close()
}

try {
  await storing()
  await returningMember()
  await listing()
  await pulling()
  await firstLoad()
} finally {
  await browser.close()
  server.kill()
}
process.exitCode = failed ? 1 : 0
