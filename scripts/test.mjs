import { browser, build, check, tool } from './prepare.mjs'

check()
process.env.CHROMIUM = await browser()
build()
build('samples')
tool('vitest/vitest.mjs', 'run', ...process.argv.slice(2))
