// What the generated native projects must hold. A new plugin adds its row, and its made-up settings.
import assert from 'node:assert/strict';
import { join } from 'node:path';

import { root } from '../tools.mjs';

export const editions = [
  { id: 'main', name: 'Qelvora', packageId: 'com.qelvora.patient', schemes: ['qelvoraUser', 'qelvorauser'] },
  { id: 'pregnancy', name: 'Pemo', packageId: 'com.qelvora.pregnancy', schemes: ['pemoland'] },
];

/** The settings of a build "with vendors". */
export const vendorSettings = {
  GOOGLE_SERVICES_JSON: join(root, 'scripts/native/samples/google-services.json'),
  GOOGLE_SERVICE_INFO_PLIST: join(root, 'scripts/native/samples/GoogleService-Info.plist'),
  ENGAGEMENT_ACCOUNT_ID: 'sample-account',
  ENGAGEMENT_ACCOUNT_TOKEN: 'sample-token',
  MAPS_API_KEY: 'sample-maps-key',
  EXPO_PUBLIC_WEB_HOST: 'www.example.org',
  EXPO_PUBLIC_SHORT_LINK_HOST: 'go.example.org',
};

/** All of them, so that one which a new package brings along is noticed. */
const androidPermissions = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'ACCESS_NETWORK_STATE',
  'ACCESS_WIFI_STATE',
  'BLUETOOTH',
  'BLUETOOTH_CONNECT',
  'CAMERA',
  'FOREGROUND_SERVICE',
  'FOREGROUND_SERVICE_MEDIA_PLAYBACK',
  'INTERNET',
  'MODIFY_AUDIO_SETTINGS',
  'POST_NOTIFICATIONS',
  'READ_EXTERNAL_STORAGE',
  'READ_PHONE_STATE',
  'RECEIVE_BOOT_COMPLETED',
  'RECORD_AUDIO',
  'USE_BIOMETRIC',
  'USE_FINGERPRINT',
  'VIBRATE',
  'WAKE_LOCK',
  'WRITE_EXTERNAL_STORAGE',
];
const iosPermissions = [
  'Camera',
  'FaceID',
  'LocationWhenInUse',
  'Microphone',
  'PhotoLibrary',
  'UserTracking',
];

export const expectations = [
  [
    'the projects are those of the edition',
    ({ edition, read, infoPlist }) => {
      holds(read('android/app/build.gradle'), `applicationId '${edition.packageId}'`);
      holds(read(`ios/${edition.name}.xcodeproj/project.pbxproj`), edition.packageId);
      const isArabicOnly = edition.id === 'pregnancy';
      holds(read('android/app/src/main/res/values/strings.xml'), /forcesRTL"[^>]*>true/, isArabicOnly);
      holds(infoPlist, /forcesRTL<\/key>\s*<true/, isArabicOnly);
    },
  ],
  [
    'Firebase starts where its files are, and only there',
    ({ hasVendors, read, readIos }) => {
      holds(readIos('AppDelegate.swift'), 'FirebaseApp.configure()', hasVendors);
      holds(readIos('GoogleService-Info.plist'), 'GOOGLE_APP_ID', hasVendors);
      holds(read('android/app/google-services.json'), 'mobilesdk_app_id', hasVendors);
      holds(read('android/build.gradle'), 'com.google.gms:google-services', hasVendors);
      holds(read('android/app/build.gradle'), 'com.google.gms.google-services', hasVendors);
    },
  ],
  [
    "the crash reporter's build steps run only with its files",
    ({ hasVendors, read, pods }) => {
      holds(read('android/build.gradle'), 'firebase-crashlytics-gradle', hasVendors);
      holds(read('android/app/build.gradle'), 'com.google.firebase.crashlytics', hasVendors);
      const { scriptPhases } = pods['@react-native-firebase/crashlytics'].platforms.ios;
      assert.equal(scriptPhases.length, hasVendors ? 1 : 0);
    },
  ],
  [
    'Firebase comes as pods, since the frameworks are static',
    ({ read }) => {
      holds(read('ios/Podfile.properties.json'), '"ios.useFrameworks": "static"');
      holds(read('ios/Podfile'), /^\$RNFirebaseDisableSPM = true$.*^target /ms);
    },
  ],
  [
    'the engagement service knows its account, and has no made-up one',
    ({ hasVendors, manifest, infoPlist }) => {
      const account = hasVendors ? ['sample-account', 'sample-token'] : [];
      const inManifest = ['CLEVERTAP_ACCOUNT_ID', 'CLEVERTAP_TOKEN'].flatMap((name) =>
        metaData(manifest, name),
      );
      const inPlist = ['CleverTapAccountID', 'CleverTapToken'].flatMap((key) => plistTexts(infoPlist, key));
      assert.deepEqual([inManifest, inPlist], [account, account]);
    },
  ],
  [
    'both wallets may be asked to pay',
    ({ edition, manifest, readIos }) => {
      assert.deepEqual(metaData(manifest, 'com.google.android.gms.wallet.api.enabled'), ['true']);
      const merchants = plistTexts(
        readIos(`${edition.name}.entitlements`),
        'com.apple.developer.in-app-payments',
      );
      assert.deepEqual(merchants, [`merchant.${edition.packageId}`]);
    },
  ],
  [
    'Android draws its bar and its dialogs light, also in dark mode',
    ({ read }) => {
      const strings = read('android/app/src/main/res/values/strings.xml');
      holds(strings, /expo_system_ui_user_interface_style"[^>]*>light</);
    },
  ],
  [
    "Android begins in the direction of the phone's language",
    ({ edition, read }) => {
      holds(androidCode(edition, read), 'I18nUtil.instance.forceRTL(this, speaksArabic)');
      const place =
        'node_modules/react-native/ReactAndroid/src/main/java/com/facebook/react/modules/i18nmanager';
      for (const name of ['com.facebook.react.modules.i18nmanager.I18nUtil', 'RCTI18nUtil_forceRTL']) {
        holds(androidCode(edition, read), name);
        holds(read(`${place}/I18nUtil.kt`), name);
      }
    },
  ],
  [
    "the video service's views are registered",
    ({ edition, read, pods }) => {
      const application = androidCode(edition, read);
      const { codegenConfig } = JSON.parse(read('node_modules/opentok-react-native/package.json'));
      for (const view of ['OTRNPublisher', 'OTRNSubscriber']) {
        holds(application, `add(com.opentokreactnative.${view}Package())`);
        const ofIos = codegenConfig.ios.componentProvider[view];
        holds(read(`node_modules/opentok-react-native/ios/${ofIos}.mm`), `@implementation ${ofIos}`);
      }
      assert.ok(pods['opentok-react-native'].platforms.ios.podspecPath);
    },
  ],
  [
    "Android tells the time since the phone's start, by which the lock counts",
    ({ androidModules, read }) => {
      const name = 'com.qelvora.time.TimeSinceStartModule';
      assert.ok(androidModules.some(({ classifier }) => classifier === name));
      const file = `modules/time-since-start/android/src/main/java/${name.replaceAll('.', '/')}.kt`;
      holds(read(file), 'Name("TimeSinceStart")');
      holds(read('src/platform/steadyClock.ts'), "('TimeSinceStart')");
    },
  ],
  [
    'the screen goes off at the ear',
    ({ androidModules, read }) => {
      const name = 'com.qelvora.ear.ScreenAtEarModule';
      assert.ok(androidModules.some(({ classifier }) => classifier === name));
      const place = 'modules/screen-at-ear';
      holds(read(`${place}/android/src/main/java/${name.replaceAll('.', '/')}.kt`), 'Name("ScreenAtEar")');
      holds(read(`${place}/ios/ScreenAtEarModule.swift`), 'Name("ScreenAtEar")');
      holds(read('src/platform/views/ScreenAtEar.ts'), "('ScreenAtEar')");
    },
  ],
  [
    'maps have a key on Android',
    ({ hasVendors, manifest }) => {
      const key = hasVendors ? 'sample-maps-key' : 'example';
      assert.deepEqual(metaData(manifest, 'com.google.android.geo.API_KEY'), [key]);
    },
  ],
  [
    'notices have an icon, a colour and a channel',
    ({ read, manifest }) => {
      holds(read('android/app/src/main/res/drawable-xxxhdpi/notification_icon.png'), 'PNG');
      for (const sender of ['com.google.firebase.messaging', 'expo.modules.notifications']) {
        assert.deepEqual(metaData(manifest, `${sender}.default_notification_icon`), [
          '@drawable/notification_icon',
        ]);
      }
      // The messaging package writes these two into its own manifest, and Gradle refuses a second, different value.
      const fromPackage = JSON.parse(read('firebase.json'))['react-native'];
      const fromApp = (name) =>
        metaData(manifest, `com.google.firebase.messaging.default_notification_${name}`);
      assert.deepEqual(fromApp('color'), [fromPackage.messaging_android_notification_color]);
      assert.deepEqual(fromApp('channel_id'), []);
      holds(
        read('src/platform/notices.ts'),
        `openChannel('${fromPackage.messaging_android_notification_channel_id}')`,
      );
    },
  ],
  [
    'nothing of a patient is copied off the phone, and few of their messages stay on it',
    ({ read, manifest }) => {
      holds(manifest, 'android:allowBackup="false"');
      holds(manifest, 'android:dataExtractionRules="@xml/nothing_copied"');
      holds(manifest, 'fullBackupContent', false);
      const rules = read('android/app/src/main/res/xml/nothing_copied.xml');
      for (const way of ['cloud-backup', 'device-transfer']) {
        const left = all(
          rules.split(`<${way}>`)[1]?.split('</')[0] ?? '',
          /<exclude domain="(\w+)" path="."/g,
        );
        assert.deepEqual(left.slice(0, 5), ['root', 'file', 'database', 'sharedpref', 'external'], way);
      }
      holds(rules, '<include', false);
      assert.ok(JSON.parse(read('firebase.json'))['react-native'].messaging_max_stored_notifications <= 10);
    },
  ],
  [
    "the web site's links, short links and the scheme open the app",
    ({ edition, hasVendors, manifest, infoPlist, readIos }) => {
      for (const host of ['www', 'go'].map((name) => `${name}.example.${hasVendors ? 'org' : 'com'}`)) {
        holds(manifest, `<data android:scheme="https" android:host="${host}"/>`);
        holds(readIos(`${edition.name}.entitlements`), `applinks:${host}`);
      }
      for (const scheme of edition.schemes) {
        holds(manifest.slice(manifest.indexOf('<activity')), `<data android:scheme="${scheme}"/>`);
        assert.ok(plistTexts(infoPlist, 'CFBundleURLSchemes').includes(scheme), `No scheme ${scheme} on iOS`);
      }
    },
  ],
  [
    'Android asks only for permissions that a feature uses',
    ({ manifest, read }) => {
      // Gradle adds the manifests of the packages to the app's.
      const packages = Object.keys(JSON.parse(read('package.json')).dependencies);
      const theirs = packages.map((name) =>
        read(`node_modules/${name}/android/src/main/AndroidManifest.xml`),
      );
      const named = all(manifest + theirs.join(''), /<uses-permission[^>]*android:name="[^"]*\.(\w+)"/g);
      const blocked = all(manifest, /\.(\w+)" tools:node="remove"/g);
      const asked = [...new Set(named)].filter((name) => !blocked.includes(name));
      assert.deepEqual(asked.sort(), androidPermissions);
    },
  ],
  [
    'an iPhone asks only for permissions that a feature uses, in our words and in both languages',
    ({ infoPlist, readIos }) => {
      // The development build's own question is taken out of a release by a build step.
      const asked = all(infoPlist, /<key>NS(\w+)UsageDescription</g).filter(
        (name) => name !== 'LocalNetwork',
      );
      assert.deepEqual(asked.sort(), iosPermissions);
      for (const key of asked.map((name) => `NS${name}UsageDescription`)) {
        holds(readIos('Supporting/en.lproj/InfoPlist.strings'), `${key} = "${plistTexts(infoPlist, key)}"`);
        holds(readIos('Supporting/ar.lproj/InfoPlist.strings'), new RegExp(`${key} = "\\p{sc=Arabic}`, 'u'));
      }
    },
  ],
  [
    'in the background an iPhone only takes messages and plays sound',
    ({ infoPlist }) => {
      assert.deepEqual(plistTexts(infoPlist, 'UIBackgroundModes').sort(), ['audio', 'remote-notification']);
    },
  ],
];

const androidCode = ({ packageId }, read) =>
  read(`android/app/src/main/java/${packageId.replaceAll('.', '/')}/MainApplication.kt`);

function holds(file, part, isExpected = true) {
  const isThere = typeof part === 'string' ? file.includes(part) : part.test(file);
  assert.ok(isThere === isExpected, `${isExpected ? 'Missing' : 'Unwanted'}: ${part}`);
}

function all(text, pattern) {
  return [...text.matchAll(pattern)].map(([, found]) => found);
}

function metaData(manifest, name) {
  return all(manifest, new RegExp(`<meta-data android:name="${name}" android:\\w+="([^"]*)"`, 'g'));
}

/** The texts under a key, be it one or a list. */
function plistTexts(plist, key) {
  const values = all(
    plist,
    new RegExp(`<key>${key}</key>\\s*(<string>.*?</string>|<array>.*?</array>)`, 'gs'),
  );
  return all(values.join(''), /<string>(.*?)<\/string>/g);
}
