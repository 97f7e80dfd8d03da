import { browser, build, install } from './prepare.mjs'

install()
process.env.CHROMIUM = await browser()
process.env.TAVO_BENCH = 'true'
build('dist/bench')
await import('../bench/run.mjs')
