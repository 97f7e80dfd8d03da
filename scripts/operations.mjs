import { resolve } from 'node:path'
import { install } from './prepare.mjs'

install()
const { runnerImport } = await import('vite')
const alias = { '@': resolve('src'), '@server': resolve('server') }
const { module } = await runnerImport('/server/operations.ts', { resolve: { alias } })
console.log(module.descriptions)
