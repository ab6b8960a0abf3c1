import { existsSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ConfigContext, ExpoConfig } from 'expo/config';
import { withAndroidManifest, withDangerousMod, withMainApplication, withPodfile } from 'expo/config-plugins';

/**
 * Both editions are built from this file. `EDITION=pregnancy` chooses the pregnancy edition;
 * everything else is the main one. The running app learns its edition from the package id.
 */
const editions = {
  main: {
    name: 'Qelvora',
    slug: 'qelvora',
    packageId: 'com.qelvora.patient',
    scheme: 'qelvoraUser',
    colour: '#00D1BD',
    googleClientId:
      process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID ?? '100000000001-example.apps.googleusercontent.com',
    facebookAppId: process.env.EXPO_PUBLIC_FACEBOOK_APP_ID ?? '100000000000001',
  },
  pregnancy: {
    name: 'Pemo',
    slug: 'pemo',
    packageId: 'com.qelvora.pregnancy',
    scheme: 'pemoland',
    colour: '#BE4C96',
    googleClientId:
      process.env.EXPO_PUBLIC_PREGNANCY_GOOGLE_IOS_CLIENT_ID ??
      '100000000002-example.apps.googleusercontent.com',
    facebookAppId: process.env.EXPO_PUBLIC_PREGNANCY_FACEBOOK_APP_ID ?? '100000000000002',
  },
} as const;

const VERSION = '1.0.0';
const BUILD_NUMBER = 1;
const ADS_APP_ID = process.env.ADS_APP_ID ?? 'ca-app-pub-0000000000000000~0000000000';

type Edition = (typeof editions)[keyof typeof editions];

/** Links to these hosts open the app instead of the browser. */
const linkHosts = [
  process.env.EXPO_PUBLIC_WEB_HOST || 'www.example.com',
  process.env.EXPO_PUBLIC_SHORT_LINK_HOST || 'go.example.com',
];

/** Browsers write a scheme in lower case, and Android compares it letter for letter. */
const schemesOf = ({ scheme }: Edition) => [...new Set([scheme.toLowerCase(), scheme])];

/** Links that the app asks about before it opens them. Phones answer only for these. */
const askedSchemes = ['whatsapp', 'tel', ...Object.values(editions).flatMap(schemesOf)];

/** What an iPhone shows when it asks for a permission. */
const permissionTexts = {
  NSCameraUsageDescription: {
    en: 'Show your doctor a photo, add one to your health record, or be seen in a video call.',
    ar: 'لالتقاط صورة للطبيب أو للملف الصحي، وللظهور في مكالمات الفيديو.',
  },
  NSPhotoLibraryUsageDescription: {
    en: 'Choose photos to show your doctor or to add to your health record.',
    ar: 'لاختيار صور لعرضها على الطبيب أو إضافتها إلى الملف الصحي.',
  },
  NSMicrophoneUsageDescription: {
    en: 'Speak with your doctor during a voice or video call.',
    ar: 'للتحدث مع الطبيب في المكالمات الصوتية ومكالمات الفيديو.',
  },
  NSLocationWhenInUseUsageDescription: {
    en: 'Find doctors, pharmacies and laboratories near you, and set your delivery address.',
    ar: 'للعثور على الأطباء والصيدليات والمختبرات القريبة، ولتحديد عنوان التوصيل.',
  },
  NSFaceIDUsageDescription: {
    en: 'Open your health record with Face ID.',
    ar: 'لفتح الملف الصحي ببصمة الوجه.',
  },
  NSUserTrackingUsageDescription: {
    en: 'Show you health content and advertisements that fit your interests.',
    ar: 'لعرض محتوى صحي وإعلانات تناسب اهتماماتك.',
  },
};

const permissionTextsIn = (language: 'ar' | 'en') =>
  Object.fromEntries(Object.entries(permissionTexts).map(([key, texts]) => [key, texts[language]]));

const tajawal = (face: string) => `./node_modules/@expo-google-fonts/tajawal/${face}.ttf`;
const medium = tajawal('500Medium/Tajawal_500Medium');
const bold = tajawal('700Bold/Tajawal_700Bold');
/** An iPhone takes the names from the files; for Android they are given here. */
const fonts = {
  ios: { fonts: [medium, bold] },
  android: {
    fonts: [
      { fontFamily: 'Tajawal-Medium', fontDefinitions: [{ path: medium, weight: 500 }] },
      { fontFamily: 'Tajawal-Bold', fontDefinitions: [{ path: bold, weight: 700 }] },
    ],
  },
};

export default ({ config, projectRoot }: ConfigContext): ExpoConfig => {
  const editionName = process.env.EDITION === 'pregnancy' ? 'pregnancy' : 'main';
  const edition = editions[editionName];
  const assets = `./src/assets/${editionName}`;
  refuseOtherEditionsProject(projectRoot, edition);

  const settings: ExpoConfig = {
    ...config,
    name: edition.name,
    slug: edition.slug,
    version: VERSION,
    scheme: schemesOf(edition),
    orientation: 'portrait',
    // Android heeds it only where `expo-system-ui` is installed.
    userInterfaceStyle: 'light',
    icon: `${assets}/icon.png`,
    platforms: ['android', 'ios', 'web'],
    // The pregnancy edition speaks Arabic only. The main one keeps the direction that its user chose.
    extra: { edition: editionName, ...(editionName === 'pregnancy' && { forcesRTL: true }) },
    experiments: { reactCompiler: true },
    android: {
      package: edition.packageId,
      versionCode: BUILD_NUMBER,
      allowBackup: false,
      adaptiveIcon: { foregroundImage: `${assets}/icon-foreground.png`, backgroundColor: edition.colour },
      permissions: [
        'android.permission.CAMERA',
        'android.permission.RECORD_AUDIO',
        'android.permission.READ_PHONE_STATE',
        // Up to Android 11 the first lets a call reach Bluetooth earphones, and then the second.
        'android.permission.BLUETOOTH',
        'android.permission.BLUETOOTH_CONNECT',
        'android.permission.MODIFY_AUDIO_SETTINGS',
        'android.permission.POST_NOTIFICATIONS',
        'android.permission.ACCESS_FINE_LOCATION',
        'android.permission.ACCESS_COARSE_LOCATION',
        'android.permission.USE_BIOMETRIC',
      ],
      // A package brings this along. No feature uses it, and the store asks why an app wants it.
      blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
      intentFilters: linkHosts.map((host) => ({
        action: 'VIEW',
        autoVerify: true,
        data: [{ scheme: 'https', host }],
        category: ['BROWSABLE', 'DEFAULT'],
      })),
      googleServicesFile: process.env.GOOGLE_SERVICES_JSON,
    },
    ios: {
      bundleIdentifier: edition.packageId,
      buildNumber: String(BUILD_NUMBER),
      supportsTablet: false,
      usesAppleSignIn: true,
      associatedDomains: linkHosts.map((host) => `applinks:${host}`),
      googleServicesFile: process.env.GOOGLE_SERVICE_INFO_PLIST,
      infoPlist: {
        ...permissionTextsIn('en'),
        UIBackgroundModes: ['remote-notification', 'audio'],
        LSApplicationQueriesSchemes: askedSchemes,
        CFBundleLocalizations: ['ar', 'en'],
        ITSAppUsesNonExemptEncryption: false,
      },
    },
    locales: { ar: { ios: permissionTextsIn('ar') }, en: { ios: permissionTextsIn('en') } },
    web: { bundler: 'metro', output: 'single', name: edition.name },
    plugins: plugins(edition, assets),
  };
  return withNothingCopied(withPhoneLanguage(withCallViews(withoutSwiftPackages(settings))));
};

type Plugins = NonNullable<ExpoConfig['plugins']>;

/** What each package needs written into the native projects. `scripts/native/expectations.mjs` checks the result. */
function plugins(edition: Edition, assets: string): Plugins {
  return [
    [
      'expo-build-properties',
      {
        ios: { useFrameworks: 'static' },
        android: {
          manifestQueries: { intent: askedSchemes.map((scheme) => ({ action: 'VIEW', data: { scheme } })) },
        },
      },
    ],
    // The splash video begins with this picture, in this size.
    ['expo-splash-screen', { image: `${assets}/splash.png`, imageWidth: 120, backgroundColor: '#FFFFFF' }],
    ['expo-font', fonts],
    // Without an app id the ad network's code stops the app at its start.
    ['react-native-google-mobile-ads', { androidAppId: ADS_APP_ID, iosAppId: ADS_APP_ID }],
    'expo-localization',
    // Its own rules for backups would copy all but its secrets.
    ['expo-secure-store', { configureAndroidBackup: false }],
    'expo-apple-authentication',
    // Google and Facebook lead back to the app by an address of its own.
    [
      '@react-native-google-signin/google-signin',
      { iosUrlScheme: edition.googleClientId.split('.').reverse().join('.') },
    ],
    [
      'react-native-fbsdk-next',
      {
        appID: edition.facebookAppId,
        clientToken: process.env.FACEBOOK_CLIENT_TOKEN ?? 'example',
        displayName: edition.name,
        scheme: `fb${edition.facebookAppId}`,
        iosUserTrackingPermission: false,
      },
    ],
    'expo-video',
    'expo-audio',
    ['expo-notifications', { icon: `${assets}/notice.png`, color: edition.colour }],
    [
      'expo-location',
      {
        locationAlwaysAndWhenInUsePermission: false,
        locationAlwaysPermission: false,
        motionUsagePermission: false,
      },
    ],
    // With a wrong key a map stays empty; without any it stops the app.
    ['react-native-maps', { androidGoogleMapsApiKey: process.env.MAPS_API_KEY || 'example' }],
    [
      '@rnw-community/react-native-payments/app.plugin',
      { merchantIdentifier: process.env.APPLE_MERCHANT_ID || `merchant.${edition.packageId}` },
    ],
    ...firebasePlugins(),
    ...engagementPlugins(),
  ];
}

/** Push messages, remote configuration and crash reports. Without the vendor's files they stay off. */
function firebasePlugins(): Plugins {
  if (!process.env.GOOGLE_SERVICES_JSON && !process.env.GOOGLE_SERVICE_INFO_PLIST) return [];
  return [
    ['@react-native-firebase/app', { ios: { disableSPM: true } }],
    '@react-native-firebase/messaging',
    '@react-native-firebase/crashlytics',
  ];
}

/** Profiles, events and in-app messages. Without an account nothing is sent. */
function engagementPlugins(): Plugins {
  const { ENGAGEMENT_ACCOUNT_ID: accountId, ENGAGEMENT_ACCOUNT_TOKEN: accountToken } = process.env;
  if (!accountId && !accountToken) return [];
  const account = { accountId, accountToken, accountRegion: process.env.ENGAGEMENT_REGION };
  return [
    [
      // It uses `fs-extra` without asking for it, so we install that.
      '@clevertap/clevertap-expo-plugin',
      // Xcode turns the mode into "production" when it signs for the store.
      { ...account, android: { features: { enableInApp: true } }, ios: { mode: 'development' } },
    ],
  ];
}

/**
 * Firebase's Swift packages refuse static frameworks, and its code is linked also without the vendor's files, where
 * its own plugin can't run to turn them off.
 */
function withoutSwiftPackages(settings: ExpoConfig): ExpoConfig {
  if (firebasePlugins().length > 0) return settings;
  return withPodfile(settings, (podfile) => {
    const flag = '$RNFirebaseDisableSPM = true\n';
    podfile.modResults.contents = flag + podfile.modResults.contents.replace(flag, '');
    return podfile;
  });
}

/**
 * The video service's library holds three Android packages, and only one is linked by itself. Its own plugin does not
 * add the others, and would write over our permission texts.
 */
function withCallViews(settings: ExpoConfig): ExpoConfig {
  return withMainApplication(settings, (application) => {
    const lines = ['OTRNPublisherPackage', 'OTRNSubscriberPackage']
      .map((name) => `\n          add(com.opentokreactnative.${name}())`)
      .join('');
    const { contents } = application.modResults;
    application.modResults.contents = contents
      .replace(lines, '')
      .replace(/\.packages\.apply \{/, `$&${lines}`);
    return application;
  });
}

/**
 * On Android, React Native reads the wrong locale and would begin left to right on every phone. So the first start takes
 * the direction of the phone's language; from then on the choice is the user's.
 */
function withPhoneLanguage(settings: ExpoConfig): ExpoConfig {
  return withMainApplication(settings, (application) => {
    const lines = `
    // React Native keeps the direction here.
    if (!getSharedPreferences("com.facebook.react.modules.i18nmanager.I18nUtil", MODE_PRIVATE).contains("RCTI18nUtil_forceRTL")) {
      val languages = android.os.LocaleList.getDefault().toLanguageTags().split(",").map { it.take(2) }
      val speaksArabic = languages.firstOrNull { it == "ar" || it == "en" } == "ar"
      com.facebook.react.modules.i18nmanager.I18nUtil.instance.forceRTL(this, speaksArabic)
    }`;
    const { contents } = application.modResults;
    application.modResults.contents = contents.replace(lines, '').replace('super.onCreate()', `$&${lines}`);
    return application;
  });
}

/**
 * The messaging package keeps messages in clear, and other packages what they like. Newer Androids copy an app's files
 * to the owner's next phone even where backups are off, unless such rules leave them out.
 */
function withNothingCopied(settings: ExpoConfig): ExpoConfig {
  const domains = ['root', 'file', 'database', 'sharedpref', 'external'];
  const nothing = [...domains, ...domains.slice(0, -1).map((domain) => `device_${domain}`)]
    .map((domain) => `<exclude domain="${domain}" path="."/>`)
    .join('');
  const rules = ['cloud-backup', 'device-transfer'].map((way) => `<${way}>${nothing}</${way}>`).join('');

  const withRules = withDangerousMod(settings, [
    'android',
    (project) => {
      const folder = join(project.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      mkdirSync(folder, { recursive: true });
      writeFileSync(
        join(folder, 'nothing_copied.xml'),
        `<data-extraction-rules>${rules}</data-extraction-rules>\n`,
      );
      return project;
    },
  ]);
  return withAndroidManifest(withRules, (manifest) => {
    const [application] = manifest.modResults.manifest.application ?? [];
    if (application) application.$['android:dataExtractionRules'] = '@xml/nothing_copied';
    return manifest;
  });
}

/** `expo run` builds whatever native project it finds, also one that was made for the other edition. */
function refuseOtherEditionsProject(projectRoot: string, { name, packageId }: Edition): void {
  const ownFolders = {
    android: `android/app/src/main/java/${packageId.replaceAll('.', '/')}`,
    ios: `ios/${name}.xcodeproj`,
  };
  const has = (folder: string) => existsSync(join(projectRoot, folder));
  for (const [platform, ownFolder] of Object.entries(ownFolders)) {
    if (process.argv.includes(`run:${platform}`) && has(platform) && !has(ownFolder)) {
      throw new Error(`${platform}/ was not made for ${name}. "npm run ${platform}" makes it anew.`);
    }
  }
}
