import { readFileSync } from 'node:fs'

const readJson = path => JSON.parse(readFileSync(new URL(`../../${path}`, import.meta.url), 'utf8'))

export const BRAND_COLOUR = '#a3195b'
export const PAGE_COLOUR = '#fbf6f3'

function stop(message) {
  console.error(message)
  process.exit(1)
}

/** What the native projects need of the environment. It stops the script when a setting is missing or malformed. */
export function phoneSettings({ env } = process) {
  if (!/^https?:\/\/[^/]+$/.test(env.VITE_SERVER ?? ''))
    stop('A build for phones needs the address of the server, without a path:\n  VITE_SERVER=https://host npm run phone')

  // The values are written into project files, so each must have its expected form.
  const setting = (name, form, fallback = '') => {
    if (env[name] && !form.test(env[name])) stop(`${name} does not have the form ${form}.`)
    return env[name] || fallback
  }
  const server = new URL(env.VITE_SERVER)
  return {
    server,
    /** Only for the local server. Phones verify links and allow requests without this only over https. */
    isCleartext: server.protocol === 'http:',
    appId: setting('TAVO_APP_ID', /^[a-z]\w*(\.[a-z]\w*)+$/, 'com.orla.tavo'),
    version: readJson('package.json').version,
    buildNumber: setting('TAVO_BUILD_NUMBER', /^\d+$/, '1'),
    facebookAppId: setting('VITE_FACEBOOK_APP_ID', /^\d+$/),
    facebookClientToken: setting('VITE_FACEBOOK_CLIENT_TOKEN', /^\w+$/),
    googleIosClientId: setting('VITE_GOOGLE_IOS_CLIENT_ID', /^[\w.-]+$/),
    linkPaths: readJson('src/session/linkedScreens.json').map(screen => `/RiROZAd2/${screen}`),
  }
}

export const capacitorConfig = ({ appId, isCleartext }) => ({
  appId,
  appName: 'TAVO',
  webDir: `${process.env.OUT ?? 'dist'}/phone`,
  backgroundColor: PAGE_COLOUR,
  // The bridge would log every plug-in call, with passwords in it.
  loggingBehavior: 'none',
  android: { minWebViewVersion: 124, allowMixedContent: isCleartext },
  // The push plug-in handles notifications itself.
  ios: { handleApplicationNotifications: false },
  plugins: {
    SystemBars: { insetsHandling: 'native', initialViewportFitValueHint: 'cover', style: 'LIGHT' },
    SocialLogin: { providers: { google: true, facebook: true, apple: false, twitter: false } },
  },
})
