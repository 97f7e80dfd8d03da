import { browser, build, install } from './prepare.mjs'

install()
process.env.CHROMIUM = await browser()
build('bench')
await import('../bench/run.mjs')
