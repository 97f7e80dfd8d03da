import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { styleProblems } from './styles.mjs'

const root = fileURLToPath(new URL('..', import.meta.url))
process.chdir(root)

/** Runs a command and ends with its exit code when it fails. */
export function runOrExit(command, args, env = process.env) {
  const { status } = spawnSync(command, args, { env, stdio: 'inherit', shell: process.platform === 'win32' })
  if (status !== 0) process.exit(status ?? 1)
}

/** A tool of the project's own packages. */
export const tool = (name, ...args) => runOrExit(process.execPath, [join('node_modules', ...name.split('/')), ...args])

function files(path) {
  if (!existsSync(path)) return []
  return readdirSync(path, { withFileTypes: true }).flatMap(entry =>
    entry.isDirectory() ? files(join(path, entry.name)) : [join(path, entry.name)],
  )
}

/** Runs the work only if the settings or a source file have changed since the last time. */
function once(marker, sources, work, settings = '') {
  const hash = createHash('sha256').update(settings)
  for (const source of sources) hash.update(source).update(readFileSync(source))
  const wanted = hash.digest('hex')
  if (existsSync(marker) && readFileSync(marker, 'utf8') === wanted) return
  work()
  mkdirSync(join(marker, '..'), { recursive: true })
  writeFileSync(marker, wanted)
}

export function install() {
  once('node_modules/.installed', ['package-lock.json'], () => runOrExit('npm', ['ci']))
}

/** Types, lint, formatting and style modules. */
export function check() {
  install()
  tool('typescript/bin/tsc')
  tool('@biomejs/biome/bin/biome', 'ci', '--error-on-warnings', ...(process.stdout.isTTY ? [] : ['--colors=off']))
  const problems = styleProblems(files('src'))
  for (const problem of problems) console.error(problem)
  if (problems.length > 0) process.exit(1)
}

/** `mode` is one of the builds that vite.config.ts describes. `overrides` are settings for this build alone. */
export function build(mode = 'production', overrides = {}) {
  install()
  const env = { ...process.env, ...overrides }
  const sources = [...['src', 'server', 'bench', 'tests/samples'].flatMap(files), 'index.html', 'vite.config.ts', 'package-lock.json']
  const settings = Object.entries(env).filter(([name]) => name.startsWith('VITE_'))
  const work = () => runOrExit(process.execPath, ['node_modules/vite/bin/vite.js', 'build', '--mode', mode, '--logLevel', 'warn'], env)
  once(`${env.OUT ?? 'dist'}/.built-${mode}`, sources, work, JSON.stringify(settings.sort()))
}

function onPath(...names) {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return names.flatMap(name => folders.map(folder => join(folder, name))).find(existsSync)
}

/** Finds Chromium or Chrome on this machine. If there is none, it tries to install one. */
export async function browser() {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'chrome.exe', 'msedge.exe']
  const mac = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome'
  const present = () => process.env.CHROMIUM || onPath(...names) || (existsSync(mac) ? mac : undefined)
  const found = present()
  if (found) return found
  console.log('No Chromium or Chrome found: installing one for the tests ...')
  if (onPath('apt-get')) {
    const become = process.getuid?.() === 0 ? [] : ['sudo', '-n']
    for (const args of [
      ['update', '-qq'],
      ['install', '-y', '-qq', 'chromium'],
    ]) {
      const [command, ...rest] = [...become, 'apt-get', ...args]
      spawnSync(command, rest, { stdio: 'ignore', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } })
    }
    if (present()) return present()
  }
  const { chromium } = await import('playwright-core')
  if (!existsSync(chromium.executablePath()))
    spawnSync(process.execPath, ['node_modules/playwright-core/cli.js', 'install', 'chromium'], { stdio: 'inherit' })
  if (existsSync(chromium.executablePath())) return chromium.executablePath()
  console.error('The tests need Chromium or Chrome. Install one, or name it: CHROMIUM=/path/to/chrome npm test')
  process.exit(1)
}
