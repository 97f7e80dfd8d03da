import { execFile } from 'node:child_process'
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { promisify } from 'node:util'
import { Window } from 'happy-dom'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'

/**
 * Runs `npm run phone` in a copy of the project, so that the developer's own `android/` and `ios/` stay as they are.
 * Nothing native is compiled, so this proves only what the scripts write.
 */

const plist = createRequire(import.meta.url)('plist')
let folder: string

const text = (path: string) => readFileSync(join(folder, path), 'utf8')

beforeAll(() => {
  folder = mkdtempSync(join(tmpdir(), 'tavo-phone-'))
  for (const path of ['scripts', 'src', 'index.html', 'vite.config.ts', 'package.json', 'package-lock.json'])
    cpSync(path, join(folder, path), { recursive: true })
  symlinkSync(resolve('node_modules'), join(folder, 'node_modules'), 'junction')
  mkdirSync(join(folder, 'firebase'))
  for (const name of ['google-services.json', 'GoogleService-Info.plist']) writeFileSync(join(folder, 'firebase', name), name)
})

afterAll(() => rmSync(folder, { recursive: true, force: true }))

async function generate(settings: Record<string, string>) {
  const own = Object.entries(process.env).filter(([name]) => !/^(VITE|TAVO)_|^(OUT|NODE_ENV)$/.test(name))
  const env = { ...Object.fromEntries(own), ...settings }
  await promisify(execFile)(process.execPath, ['scripts/phone.mjs'], { cwd: folder, env })
}

function androidManifest() {
  const { DOMParser } = new Window()
  const manifest = new DOMParser().parseFromString(text('android/app/src/main/AndroidManifest.xml'), 'application/xml')
  expect(manifest.querySelector('parsererror')?.textContent).toBeUndefined()
  const values = (selector: string, name: string) =>
    [...manifest.querySelectorAll(selector)].map(element => element.getAttribute(`android:${name}`)).filter(Boolean)
  return { hosts: values('data', 'host'), schemes: values('data', 'scheme'), paths: values('data', 'path') }
}

/** The files that Xcode packs into the app, found as Xcode does: from the resources by their ids. */
function packedFiles() {
  const project = text('ios/App/App.xcodeproj/project.pbxproj')
  const idsIn = (section: RegExp): string[] => section.exec(project)?.[1]?.match(/\b[0-9A-F]{24}\b/g) ?? []
  const inFolder = idsIn(/isa = PBXGroup;\s+children = \(([^)]*)\);\s+path = App;/)
  return idsIn(/isa = PBXResourcesBuildPhase;[^(]*\(([^)]*)\)/)
    .map(id => new RegExp(`${id} .*fileRef = (\\w+)`).exec(project)?.[1] ?? '')
    .filter(file => inFolder.includes(file))
    .map(file => new RegExp(`${file} .*isa = PBXFileReference;.* path = "?([^";]+)`).exec(project)?.[1])
}

const info = () => plist.parse(text('ios/App/App/Info.plist'))
const linkedDomains = () => plist.parse(text('ios/App/App/App.entitlements'))['com.apple.developer.associated-domains']
const startsFacebook = () =>
  /didFinishLaunchingWithOptions launchOptions.*\{\s+ApplicationDelegate\.shared/.test(text('ios/App/App/AppDelegate.swift'))

const ADDED = ['PrivacyInfo.xcprivacy', 'GoogleService-Info.plist']

test('both projects get every setting', async () => {
  await generate({
    VITE_SERVER: 'https://tavo.example',
    VITE_FACEBOOK_APP_ID: '1234567',
    VITE_FACEBOOK_CLIENT_TOKEN: 'f4ceb00c',
    VITE_GOOGLE_CLIENT_ID: '42-web.apps.googleusercontent.com',
    VITE_GOOGLE_IOS_CLIENT_ID: '42-ios.apps.googleusercontent.com',
    TAVO_APP_ID: 'com.example.member',
    TAVO_BUILD_NUMBER: '17',
  })
  const links = androidManifest()
  expect(links).toMatchObject({ hosts: ['tavo.example'], schemes: ['tavo', 'https'] })
  expect(links.paths).toContain('/RiROZAd2/ResetPassword')
  expect(text('android/app/build.gradle')).toMatch(/applicationId "com\.example\.member"\s[^}]*versionCode 17\s/)
  expect(text('android/app/src/main/res/values/facebook.xml')).toMatch(/>1234567<[\s\S]*>f4ceb00c</)
  expect(text('android/app/src/main/java/com/example/member/MainActivity.java')).toMatch(/^package com\.example\.member;\s+import /)
  expect(text('android/app/google-services.json')).toBe('google-services.json')

  expect(info()).toMatchObject({
    CFBundleURLTypes: [{ CFBundleURLSchemes: ['tavo', 'fb1234567', 'com.googleusercontent.apps.42-ios'] }],
    FacebookAppID: '1234567',
    FacebookClientToken: 'f4ceb00c',
  })
  expect([linkedDomains(), startsFacebook()]).toEqual([['applinks:tavo.example'], true])
  expect(packedFiles()).toEqual(expect.arrayContaining([...ADDED, 'public', 'capacitor.config.json']))
  expect(plist.parse(text('ios/App/App/PrivacyInfo.xcprivacy')).NSPrivacyAccessedAPITypes).toContainEqual({
    NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryFileTimestamp',
    NSPrivacyAccessedAPITypeReasons: ['C617.1'],
  })
  // Three settings, each for the debug and the release build.
  expect(text('ios/App/App.xcodeproj/project.pbxproj').match(/ = com\.example\.member;|_VERSION = 17;|-ObjC/g)).toHaveLength(6)
  // The App Store refuses an icon with transparency.
  const icon = join(folder, 'ios/App/App/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png')
  expect((await sharp(icon).metadata()).hasAlpha).toBe(false)
})

test('the next run brings them up to date: now for a local server, without the sign-ins', async () => {
  await generate({ VITE_SERVER: 'http://192.168.0.2:3000' })
  expect(androidManifest()).toMatchObject({ hosts: ['192.168.0.2'], schemes: ['tavo', 'http'] })
  expect(info()).toMatchObject({
    CFBundleURLTypes: [{ CFBundleURLSchemes: ['tavo'] }],
    NSAppTransportSecurity: { NSAllowsArbitraryLoads: true },
  })
  expect([linkedDomains(), startsFacebook()]).toEqual([undefined, false])
  expect(text('ios/App/App/SceneDelegate.swift')).not.toContain('ApplicationDelegate.shared')
  expect(packedFiles().filter(name => ADDED.includes(name ?? ''))).toHaveLength(2)
})
