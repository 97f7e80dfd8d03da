import { browser, build, check, tool } from './prepare.mjs'

check()
process.env.CHROMIUM = await browser()
build()
build('samples')
// In its own folder, so that `npm run phone` never packs this bundle.
build('phone', { VITE_SERVER: 'http://server.invalid', OUT: `${process.env.OUT ?? 'dist'}/test` })
tool('vitest/vitest.mjs', 'run', ...process.argv.slice(2))
