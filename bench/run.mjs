import { spawn } from 'node:child_process'
import { readdirSync } from 'node:fs'
import { chromium } from 'playwright-core'

/**
 * Measures in a real browser, and prints each figure beside its limit. Every file in `figures/` is run, or only those
 * named: `npm run bench -- home`. A file's default export gets the tools below.
 */

const server = spawn(process.execPath, [`${process.env.OUT ?? 'dist'}/bench/server/main.js`], { env: { ...process.env, PORT: '0' } })
const address = await new Promise((resolve, reject) => {
  server.stdout.on('data', data => {
    const found = /http:\/\/localhost:\d+/.exec(String(data))
    if (found) resolve(found[0])
  })
  server.on('exit', () => reject(new Error('The local server did not start.')))
})
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM })

const tools = {
  address,

  median: times => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)],

  /** A figure without a limit is only for comparison. */
  print(what, value, limit, unit) {
    const isOver = limit !== undefined && !(value <= limit)
    if (isOver) process.exitCode = 1
    const figure = value.toFixed(unit === '×' ? 2 : 0).padStart(6)
    const mark = limit === undefined ? '    ' : isOver ? 'OVER' : 'ok  '
    console.log(`${mark} ${what.padEnd(90)} ${figure} ${unit.padEnd(2)}  ${limit === undefined ? '' : `limit ${limit} ${unit}`}`)
  },

  /** Posts to one of the testers' addresses. */
  local: (path, body = {}) => fetch(`${address}/local/${path}`, { method: 'POST', body: JSON.stringify(body) }),

  /** A new phone, at `path` if one is given. */
  async newPage(path) {
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true })
    context.setDefaultTimeout(120_000)
    const page = await context.newPage()
    if (path) await page.goto(address + path)
    return page
  },

  /** A new phone on which a sample member has signed in and skipped Home's tutorial. No flash deal pops up. */
  async memberPage(email = 'ana@example.com') {
    const page = await tools.newPage('/')
    await page.route('**/DataActionGetFlashDeal', route => route.abort())
    await page.getByRole('button', { name: 'Login' }).click()
    await page.getByLabel('Email address').fill(email)
    await page.getByRole('textbox', { name: 'Password' }).fill('Orla-2026')
    await page.getByRole('button', { name: 'Login', exact: true }).click()
    await page.getByRole('button', { name: 'Skip', exact: true }).click()
    return page
  },
}

const wanted = process.argv.slice(2)
try {
  for (const file of readdirSync('bench/figures')) {
    if (wanted.length > 0 && !wanted.includes(file.replace('.mjs', ''))) continue
    await (await import(`./figures/${file}`)).default(tools)
    await Promise.all(browser.contexts().map(context => context.close()))
    await tools.local('reset')
  }
} finally {
  await browser.close()
  server.kill()
}
