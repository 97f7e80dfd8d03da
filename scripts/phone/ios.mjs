import { readFileSync, writeFileSync } from 'node:fs'
import plist from 'plist'
import { copyFirebaseFile, edit, filesIn } from './files.mjs'
import { icon, redraw, splash } from './pictures.mjs'

const APP = 'ios/App/App'
const PROJECT = 'ios/App/App.xcodeproj/project.pbxproj'
const FIREBASE_FILE = 'GoogleService-Info.plist'
const PRIVACY_FILE = 'PrivacyInfo.xcprivacy'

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
    // Otherwise Facebook hears of every start of the app, also by members who do not use it.
    FacebookAutoLogAppEventsEnabled: false,
    LSApplicationQueriesSchemes: ['fbapi', 'fbauth2'],
  }
}

const entitlements = ({ server, isCleartext }) => ({
  // Xcode changes this to "production" when it exports the app.
  'aps-environment': 'development',
  ...(isCleartext ? {} : { 'com.apple.developer.associated-domains': [`applinks:${server.hostname}`] }),
})

/** Plug-ins become a part of the app, so the App Store wants the app's own reasons for what their sources call. */
const privacy = {
  NSPrivacyAccessedAPITypes: [
    // The file plug-in reads the dates of the app's files.
    { NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryFileTimestamp', NSPrivacyAccessedAPITypeReasons: ['C617.1'] },
    // The social sign-in plug-in keeps values for the app alone.
    { NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryUserDefaults', NSPrivacyAccessedAPITypeReasons: ['CA92.1'] },
  ],
}

/** Facebook's SDK throws at a sign-in unless it was started with the app. Without its id it is never called. */
const startFacebook = ({ facebookAppId }) =>
  facebookAppId && '\n        ApplicationDelegate.shared.application(application, didFinishLaunchingWithOptions: launchOptions)'

/** A social sign-in comes back as an address. It must reach the network's SDK, and not the app's links. */
function openAddress({ facebookAppId }) {
  const isForOthers = ['!GIDSignIn.sharedInstance.handle(context.url)']
  if (facebookAppId) isForOthers.push('!ApplicationDelegate.shared.application(UIApplication.shared, open: context.url, options: [:])')
  return `openURLContexts URLContexts: Set<UIOpenURLContext>) {
        let others = URLContexts.filter { context in
            ${isForOthers.join(' &&\n                ')}
        }
        SceneDelegateProxy.shared.scene(scene, openURLContexts: others)`
}

/** Makes Xcode pack a file of the app's folder. The project needs an id for the file, and one for its place among the resources. */
function addResource(name, file, resource) {
  if (readFileSync(PROJECT, 'utf8').includes(name)) return
  edit(
    PROJECT,
    [/Begin PBXBuildFile section \*\/\n/, `$&\t\t${resource} = {isa = PBXBuildFile; fileRef = ${file}; };\n`],
    [/Begin PBXFileReference section \*\/\n/, `$&\t\t${file} = {isa = PBXFileReference; path = "${name}"; sourceTree = "<group>"; };\n`],
    [/\/\* Info\.plist \*\/,\n/, `$&\t\t\t\t${file},\n`],
    [/\/\* Assets\.xcassets in Resources \*\/,\n/, `$&\t\t\t\t${resource},\n`],
  )
}

export async function configureIos(settings) {
  const info = plist.parse(readFileSync(`${APP}/Info.plist`, 'utf8'))
  writeFileSync(`${APP}/Info.plist`, plist.build({ ...info, ...infoEntries(settings) }))
  writeFileSync(`${APP}/App.entitlements`, plist.build(entitlements(settings)))
  writeFileSync(`${APP}/${PRIVACY_FILE}`, plist.build(privacy))
  edit(
    `${APP}/AppDelegate.swift`,
    [/(import \w+\n)+/, 'import UIKit\nimport Capacitor\nimport FBSDKCoreKit\n'],
    [/(didFinishLaunchingWithOptions launchOptions: .*\{)[\s\S]*?(\s+return true)/, `$1${startFacebook(settings)}$2`],
  )
  edit(
    `${APP}/SceneDelegate.swift`,
    [/(import \w+\n)+/, 'import UIKit\nimport Capacitor\nimport FBSDKCoreKit\nimport GoogleSignIn\n'],
    [/openURLContexts URLContexts[\s\S]*?openURLContexts: \w+\)/, openAddress(settings)],
  )
  edit(
    PROJECT,
    [/(IPHONEOS_DEPLOYMENT_TARGET =) .*;/g, '$1 16.4;'],
    [/(PRODUCT_BUNDLE_IDENTIFIER =) .*;/g, `$1 ${settings.appId};`],
    [/(MARKETING_VERSION =) .*;/g, `$1 ${settings.version};`],
    [/(CURRENT_PROJECT_VERSION =) .*;/g, `$1 ${settings.buildNumber};`],
    [/(CODE_SIGN_ENTITLEMENTS = .*;\s+)?(CODE_SIGN_STYLE)/g, 'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\t$2'],
    // Without this, the linker drops parts of the analytics SDK that it needs when it runs.
    [/(OTHER_LDFLAGS = .*;\s+)?(PRODUCT_NAME)/g, 'OTHER_LDFLAGS = "$(inherited) -ObjC";\n\t\t\t\t$2'],
  )
  addResource(PRIVACY_FILE, '7A7600000000000000000003', '7A7600000000000000000004')
  if (copyFirebaseFile(FIREBASE_FILE, APP)) addResource(FIREBASE_FILE, '7A7600000000000000000001', '7A7600000000000000000002')

  // The App Store refuses an icon with transparency. A phone shows less than half of the square splash's width.
  await redraw(filesIn(APP, /AppIcon-.*\.png$/), icon(0), { opaque: true })
  await redraw(filesIn(APP, /splash-.*\.png$/), splash(0.23))
}
