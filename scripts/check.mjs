import { check } from './prepare.mjs'

check()
