import type { ConfigContext, ExpoConfig } from 'expo/config';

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

/** Links that the app asks about before it opens them. Phones answer only for these. */
const askedSchemes = ['whatsapp', 'tel', editions.main.scheme, editions.pregnancy.scheme];

const permissionTexts = {
  camera: 'Take a photo to show your doctor or to add to your health record.',
  photos: 'Choose photos to show your doctor or to add to your health record.',
  microphone: 'Speak with your doctor during a voice or video call.',
  location: 'Find doctors, pharmacies and laboratories near you.',
  faceId: 'Open your health record with Face ID.',
  tracking: 'Show you health content that fits your interests.',
};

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

export default ({ config }: ConfigContext): ExpoConfig => {
  const editionName = process.env.EDITION === 'pregnancy' ? 'pregnancy' : 'main';
  const edition = editions[editionName];
  const assets = `./src/assets/${editionName}`;
  const webHost = process.env.EXPO_PUBLIC_WEB_HOST ?? 'www.example.com';

  return {
    ...config,
    name: edition.name,
    slug: edition.slug,
    version: VERSION,
    scheme: edition.scheme,
    orientation: 'portrait',
    userInterfaceStyle: 'light',
    icon: `${assets}/icon.png`,
    platforms: ['android', 'ios', 'web'],
    // The pregnancy edition speaks Arabic only. The main one keeps the direction that its user chose.
    extra: { edition: editionName, ...(editionName === 'pregnancy' && { forcesRTL: true }) },
    experiments: { reactCompiler: true },
    android: {
      package: edition.packageId,
      versionCode: BUILD_NUMBER,
      adaptiveIcon: { foregroundImage: `${assets}/icon-foreground.png`, backgroundColor: edition.colour },
      permissions: [
        'android.permission.CAMERA',
        'android.permission.READ_MEDIA_IMAGES',
        'android.permission.RECORD_AUDIO',
        'android.permission.MODIFY_AUDIO_SETTINGS',
        'android.permission.POST_NOTIFICATIONS',
        'android.permission.ACCESS_FINE_LOCATION',
        'android.permission.ACCESS_COARSE_LOCATION',
        'android.permission.USE_BIOMETRIC',
      ],
      intentFilters: [
        {
          action: 'VIEW',
          autoVerify: true,
          data: [{ scheme: 'https', host: webHost }],
          category: ['BROWSABLE', 'DEFAULT'],
        },
      ],
      googleServicesFile: process.env.GOOGLE_SERVICES_JSON,
    },
    ios: {
      bundleIdentifier: edition.packageId,
      buildNumber: String(BUILD_NUMBER),
      supportsTablet: false,
      usesAppleSignIn: true,
      associatedDomains: [`applinks:${webHost}`],
      googleServicesFile: process.env.GOOGLE_SERVICE_INFO_PLIST,
      infoPlist: {
        NSCameraUsageDescription: permissionTexts.camera,
        NSPhotoLibraryUsageDescription: permissionTexts.photos,
        NSMicrophoneUsageDescription: permissionTexts.microphone,
        NSLocationWhenInUseUsageDescription: permissionTexts.location,
        NSFaceIDUsageDescription: permissionTexts.faceId,
        NSUserTrackingUsageDescription: permissionTexts.tracking,
        UIBackgroundModes: ['remote-notification', 'audio', 'voip'],
        LSApplicationQueriesSchemes: askedSchemes,
        CFBundleLocalizations: ['ar', 'en'],
        ITSAppUsesNonExemptEncryption: false,
      },
    },
    web: { bundler: 'metro', output: 'single', name: edition.name },
    plugins: [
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
      'expo-secure-store',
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
    ],
  };
};
