import { install, tool } from './prepare.mjs'

install()
tool('@biomejs/biome/bin/biome', 'check', '--write')
