import { install, tool } from './prepare.mjs'

install()
tool('vite/bin/vite.js', '--port', process.env.PORT ?? '3000', '--strictPort', '--clearScreen', 'false')
