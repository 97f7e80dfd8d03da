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

try {
  await storing()
  await firstLoad()
} finally {
  await browser.close()
  server.kill()
}
process.exitCode = failed ? 1 : 0
