import { build } from './prepare.mjs'

build()
await import('../dist/server/main.js')
