import { browser, build, install, tool } from './prepare.mjs'

install()
process.env.CHROMIUM = await browser()
tool('typescript/bin/tsc')
tool('@biomejs/biome/bin/biome', 'ci', '--error-on-warnings', ...(process.stdout.isTTY ? [] : ['--colors=off']))
build()
tool('vitest/vitest.mjs', 'run', ...process.argv.slice(2))
