import { readFileSync, writeFileSync } from 'node:fs'
import plist from 'plist'
import { copyFirebaseFile, edit, filesIn } from './files.mjs'
import { icon, redraw, splash } from './pictures.mjs'

const APP = 'ios/App/App'
const PROJECT = 'ios/App/App.xcodeproj/project.pbxproj'
const FIREBASE_FILE = 'GoogleService-Info.plist'

function infoEntries({ facebookAppId, facebookClientToken, googleIosClientId, isCleartext }) {
  const googleScheme = googleIosClientId.split('.').reverse().join('.')
  return {
    CFBundleURLTypes: [{ CFBundleURLSchemes: ['tavo', facebookAppId && `fb${facebookAppId}`, googleScheme].filter(Boolean) }],
    NSLocationWhenInUseUsageDescription: 'TAVO uses your location to show the perks near you.',
    // The file chooser offers the camera, and iOS ends an app that uses it without this text.
    NSCameraUsageDescription: 'TAVO uses the camera when you attach a photo to an inquiry.',
    NSAppTransportSecurity: { NSAllowsLocalNetworking: isCleartext, NSAllowsArbitraryLoads: isCleartext },
    UIBackgroundModes: ['remote-notification'],
    // The app has light colours only, so the status bar must stay dark.
    UIUserInterfaceStyle: 'Light',
    // The app opens a notification's address itself.
    OneSignal_suppress_launch_urls: true,
    FacebookAppID: facebookAppId,
    FacebookClientToken: facebookClientToken,
    FacebookDisplayName: 'TAVO',
    LSApplicationQueriesSchemes: ['fbapi', 'fbauth2'],
  }
}

const entitlements = ({ server, isCleartext }) => ({
  // Xcode changes this to "production" when it exports the app.
  'aps-environment': 'development',
  ...(isCleartext ? {} : { 'com.apple.developer.associated-domains': [`applinks:${server.hostname}`] }),
})

/** A social sign-in comes back as an address. It must reach the network's SDK, and not the app's links. */
const OPEN_ADDRESS = `openURLContexts URLContexts: Set<UIOpenURLContext>) {
        let others = URLContexts.filter { context in
            !GIDSignIn.sharedInstance.handle(context.url) &&
                !ApplicationDelegate.shared.application(UIApplication.shared, open: context.url, options: [:])
        }
        SceneDelegateProxy.shared.scene(scene, openURLContexts: others)`

function addFirebaseFileToProject() {
  if (readFileSync(PROJECT, 'utf8').includes(FIREBASE_FILE)) return
  const [file, resource] = ['7A7600000000000000000001', '7A7600000000000000000002']
  edit(
    PROJECT,
    [/Begin PBXBuildFile section \*\/\n/, `$&\t\t${resource} = {isa = PBXBuildFile; fileRef = ${file}; };\n`],
    [
      /Begin PBXFileReference section \*\/\n/,
      `$&\t\t${file} = {isa = PBXFileReference; path = "${FIREBASE_FILE}"; sourceTree = "<group>"; };\n`,
    ],
    [/\/\* Info\.plist \*\/,\n/, `$&\t\t\t\t${file},\n`],
    [/\/\* Assets\.xcassets in Resources \*\/,\n/, `$&\t\t\t\t${resource},\n`],
  )
}

export async function configureIos(settings) {
  const info = plist.parse(readFileSync(`${APP}/Info.plist`, 'utf8'))
  writeFileSync(`${APP}/Info.plist`, plist.build({ ...info, ...infoEntries(settings) }))
  writeFileSync(`${APP}/App.entitlements`, plist.build(entitlements(settings)))
  edit(
    `${APP}/SceneDelegate.swift`,
    [/(import \w+\n)+/, 'import UIKit\nimport Capacitor\nimport FBSDKCoreKit\nimport GoogleSignIn\n'],
    [/openURLContexts URLContexts[\s\S]*?openURLContexts: \w+\)/, OPEN_ADDRESS],
  )
  edit(
    PROJECT,
    [/(IPHONEOS_DEPLOYMENT_TARGET =) .*;/g, '$1 16.4;'],
    [/(PRODUCT_BUNDLE_IDENTIFIER =) .*;/g, `$1 ${settings.appId};`],
    [/(MARKETING_VERSION =) .*;/g, `$1 ${settings.version};`],
    [/(CURRENT_PROJECT_VERSION =) .*;/g, `$1 ${settings.buildNumber};`],
    [/(CODE_SIGN_ENTITLEMENTS = .*;\s+)?(CODE_SIGN_STYLE)/g, 'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\t$2'],
  )
  if (copyFirebaseFile(FIREBASE_FILE, APP)) addFirebaseFileToProject()

  // The App Store refuses an icon with transparency. A phone shows less than half of the square splash's width.
  await redraw(filesIn(APP, /AppIcon-.*\.png$/), icon(0), { opaque: true })
  await redraw(filesIn(APP, /splash-.*\.png$/), splash(0.23))
}
