import { writeFileSync } from 'node:fs'
import { copyFirebaseFile, edit, filesIn } from './files.mjs'
import { icon, iconForeground, redraw, splash } from './pictures.mjs'
import { BRAND_COLOUR } from './settings.mjs'

const MAIN = 'android/app/src/main'

const linkFilter = (attributes, data) => `
            <intent-filter${attributes}>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                ${data.map(entry => `<data ${entry} />`).join('\n                ')}
            </intent-filter>`

/** Only the screens' paths belong to the app. The server's own pages, such as the payment, stay in the browser. */
const serverLinks = ({ server, isCleartext, linkPaths }) =>
  linkFilter(` android:autoVerify="${!isCleartext}"`, [
    `android:scheme="${server.protocol.slice(0, -1)}" android:host="${server.hostname}"`,
    ...linkPaths.map(path => `android:path="${path}"`),
  ])

const manifest = settings => `<?xml version="1.0" encoding="utf-8"?>
<!-- Written by scripts/phone/android.mjs. -->
<manifest xmlns:android="http://schemas.android.com/apk/res/android" xmlns:tools="http://schemas.android.com/tools">
    <application
        android:allowBackup="false"
        android:icon="@mipmap/ic_launcher"
        android:label="@string/app_name"
        android:roundIcon="@mipmap/ic_launcher_round"
        android:supportsRtl="true"
        android:theme="@style/AppTheme"
        android:usesCleartextTraffic="${settings.isCleartext}"
        tools:replace="android:allowBackup">

        <activity
            android:configChanges="orientation|keyboardHidden|keyboard|screenSize|locale|smallestScreenSize|screenLayout|uiMode|navigation|density"
            android:name=".MainActivity"
            android:label="@string/title_activity_main"
            android:theme="@style/AppTheme.NoActionBarLaunch"
            android:launchMode="singleTask"
            android:windowSoftInputMode="adjustResize"
            android:exported="true">
            <intent-filter>
                <action android:name="android.intent.action.MAIN" />
                <category android:name="android.intent.category.LAUNCHER" />
            </intent-filter>${linkFilter('', ['android:scheme="tavo"'])}${serverLinks(settings)}
        </activity>

        <provider
            android:name="androidx.core.content.FileProvider"
            android:authorities="\${applicationId}.fileprovider"
            android:exported="false"
            android:grantUriPermissions="true">
            <meta-data android:name="android.support.FILE_PROVIDER_PATHS" android:resource="@xml/file_paths" />
        </provider>

        <!-- The app opens a notification's address itself. -->
        <meta-data android:name="com.onesignal.suppressLaunchURLs" android:value="true" />
        <meta-data android:name="com.facebook.sdk.ApplicationId" android:value="@string/facebook_app_id" />
        <meta-data android:name="com.facebook.sdk.ClientToken" android:value="@string/facebook_client_token" />
    </application>

    <uses-permission android:name="android.permission.INTERNET" />
    <uses-permission android:name="android.permission.ACCESS_COARSE_LOCATION" />
    <uses-permission android:name="android.permission.ACCESS_FINE_LOCATION" />
    <!-- The in-app browser asks for it, but no page of the app uses it. -->
    <uses-permission android:name="android.permission.CAMERA" tools:node="remove" />
</manifest>
`

const facebookStrings = ({ facebookAppId, facebookClientToken }) => `<?xml version="1.0" encoding="utf-8"?>
<resources>
    <string name="facebook_app_id">${facebookAppId}</string>
    <string name="facebook_client_token">${facebookClientToken}</string>
</resources>
`

const ACTIVITY = `import android.content.Intent;
import android.os.Bundle;
import com.getcapacitor.BridgeActivity;
import ee.forgr.capacitor.social.login.GoogleProvider;
import ee.forgr.capacitor.social.login.ModifiedMainActivityForSocialLoginPlugin;
import ee.forgr.capacitor.social.login.SocialLoginPlugin;

public class MainActivity extends BridgeActivity implements ModifiedMainActivityForSocialLoginPlugin {
    /** Android repeats the link that once started the app when it restores the app. A mailed link works only once. */
    @Override
    protected void onCreate(Bundle savedState) {
        boolean isFromRecents = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (savedState != null || isFromRecents) getIntent().setData(null);
        super.onCreate(savedState);
    }

    /** The sign-in plug-in may ask Google for scopes only if the activity passes Google's answer on. */
    @Override
    public void onActivityResult(int requestCode, int resultCode, Intent data) {
        super.onActivityResult(requestCode, resultCode, data);
        if (requestCode >= GoogleProvider.REQUEST_AUTHORIZE_GOOGLE_MIN && requestCode < GoogleProvider.REQUEST_AUTHORIZE_GOOGLE_MAX) {
            ((SocialLoginPlugin) getBridge().getPlugin("SocialLogin").getInstance()).handleGoogleLoginIntent(requestCode, data);
        }
    }

    @Override
    public void IHaveModifiedTheMainActivityForTheUseWithSocialLoginPlugin() {}
}
`

export async function configureAndroid(settings) {
  writeFileSync(`${MAIN}/AndroidManifest.xml`, manifest(settings))
  writeFileSync(`${MAIN}/res/values/facebook.xml`, facebookStrings(settings))
  edit(filesIn(`${MAIN}/java`, /MainActivity\.java$/)[0], [/import [\s\S]*/, ACTIVITY])
  edit(`${MAIN}/res/values/ic_launcher_background.xml`, [/#\w{6}/, BRAND_COLOUR])
  edit(
    'android/app/build.gradle',
    [/applicationId ".*"/, `applicationId "${settings.appId}"`],
    [/versionCode \d+/, `versionCode ${settings.buildNumber}`],
    [/versionName ".*"/, `versionName "${settings.version}"`],
  )
  copyFirebaseFile('google-services.json', 'android/app')

  const pictures = pattern => filesIn(`${MAIN}/res`, pattern)
  await redraw(pictures(/ic_launcher\.png$/), icon(7))
  await redraw(pictures(/ic_launcher_round\.png$/), icon(16))
  await redraw(pictures(/ic_launcher_foreground\.png$/), iconForeground)
  await redraw(pictures(/splash\.png$/), splash(0.5))
}
