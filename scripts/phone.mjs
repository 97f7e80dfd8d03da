import { existsSync, writeFileSync } from 'node:fs'
import { capacitorConfig, phoneSettings } from './phone/settings.mjs'
import { build, runOrExit, tool } from './prepare.mjs'

const settings = phoneSettings()
build('phone')

// These need packages, so they are loaded after the build has installed them.
const { configureAndroid } = await import('./phone/android.mjs')
const { configureIos } = await import('./phone/ios.mjs')

/** Capacitor's tool needs Node.js 22. An older Node.js fetches one for it. */
function capacitor(...args) {
  if (Number.parseInt(process.versions.node, 10) >= 22) tool('@capacitor/cli/bin/capacitor', ...args)
  else runOrExit('npx', ['-y', '-p', 'node@22.24.0', 'node', 'node_modules/@capacitor/cli/bin/capacitor', ...args])
}

writeFileSync('capacitor.config.json', JSON.stringify(capacitorConfig(settings), null, 2))
for (const platform of ['android', 'ios']) if (!existsSync(platform)) capacitor('add', platform)
await configureAndroid(settings)
await configureIos(settings)
capacitor('sync')

console.log(`\nThe projects are ready, for the server ${settings.server.origin}.`)
console.log('Open android/ in Android Studio, or ios/App/App.xcodeproj in Xcode.')
