import { version as nitroVersion } from 'react-native-nitro-modules/package.json';

import type { Untyped } from '../rig/handset';
import { type Half, type Halves, type Native, withConstants } from '../rig/native';

const callEvents = [
  ...['SessionConnected', 'SessionDisconnected', 'SessionReconnecting', 'SessionReconnected', 'SessionError'],
  ...[
    'StreamCreated',
    'StreamDestroyed',
    'StreamPropertyChanged',
    'ConnectionCreated',
    'ConnectionDestroyed',
  ],
  ...['ArchiveStarted', 'ArchiveStopped', 'MuteForced', 'SignalReceived'],
];

/** The React Native modules of the other packages. A new package gets its row here. */
export function vendorHalves(native: Native): Halves {
  const { os, service, safeArea } = native.handset;
  const { answers } = service.phone;
  const isAndroid = os === 'android';
  const connection = { type: 'wifi', isConnected: true, isInternetReachable: true, details: {} };
  const datePicker = isAndroid && {
    open: async () => ({ action: 'dismissedAction' }),
    dismiss: async () => false,
  };

  return {
    RNCAsyncStorage: keyValueStore(native),
    NitroModules: { install: () => installFastStore(native) },
    RNCSafeAreaContext: withConstants({ initialWindowMetrics: safeArea }),
    RNSModule: {},
    RNSVGRenderableModule: {},
    RNSVGSvgViewModule: {},
    RNCWebViewModule: {},
    Payments: { canMakePayments: async () => true, complete: async () => {} },
    RNMapsAirModule: {},
    RNCNetInfo: { getCurrentState: async () => connection },
    RNCDatePicker: datePicker,
    RNCTimePicker: datePicker,
    RNCMaterialDatePicker: datePicker,
    RNCMaterialTimePicker: datePicker,

    CleverTapReact: withConstants(
      { CleverTapInAppNotificationButtonTapped: 'CleverTapInAppNotificationButtonTapped' },
      {
        profileGetProperty: (_name: string, tell: Untyped) => tell(null, null),
        getUserEventLog: (_event: string, tell: Untyped) => tell(null, null),
      },
    ),

    // It has no servers here: a road calls the listeners that it was given.
    OpentokReactNative: Object.fromEntries(
      callEvents.map((event) => [`on${event}`, () => ({ remove() {} })]),
    ),

    RNGoogleSignin: withConstants(
      { SIGN_IN_CANCELLED: '12501', PLAY_SERVICES_NOT_AVAILABLE: 'PLAY_SERVICES_NOT_AVAILABLE' },
      {
        playServicesAvailable: async () => true,
        signIn: async () => {
          const account = answers['sign-in/google'];
          if (!account) throw Object.assign(new Error('Cancelled'), { code: '12501' });
          const { id, email, firstName, lastName, token } = account;
          return { idToken: token, user: { id, email, givenName: firstName, familyName: lastName } };
        },
      },
    ),

    RNAppModule: {},
    RNGoogleMobileAdsModule: { initialize: async () => [] },
    RNGoogleMobileAdsAppOpenModule: {},
    RNGoogleMobileAdsConsentModule: {},
    RNGoogleMobileAdsInterstitialModule: {},
    RNGoogleMobileAdsNativeModule: {},
    RNGoogleMobileAdsRewardedModule: {},

    FBSettings: {},
    FBLoginManager: { logInWithPermissions: async () => ({ isCancelled: !answers['sign-in/facebook'] }) },
    FBAccessToken: {
      getCurrentAccessToken: (tell: Untyped) => tell({ accessToken: answers['sign-in/facebook']?.token }),
    },
    FBGraphRequest: {
      start: (_requests: unknown, _timeout: number, tell: Untyped) => {
        const { id, email, firstName, lastName } = answers['sign-in/facebook'] ?? {};
        tell(null, {}, [[null, { id, email, first_name: firstName, last_name: lastName }]]);
      },
    },
    FBAuthenticationToken: !isAndroid && { getAuthenticationToken: (tell: Untyped) => tell(null) },
    FBAppLink: { fetchDeferredAppLink: async () => null },
    FBAppEventsLogger: {},
  };
}

function keyValueStore({ handset }: Native): Half {
  const entries = handset.kept('keyValue');
  return {
    multiGet: (keys: string[], tell: Untyped) =>
      tell(
        null,
        keys.map((key) => [key, entries.get(key) ?? null]),
      ),
    multiSet(pairs: [string, string][], tell: Untyped) {
      for (const [key, text] of pairs) entries.set(key, text);
      tell(null);
    },
    multiRemove(keys: string[], tell: Untyped) {
      for (const key of keys) entries.delete(key);
      tell(null);
    },
    getAllKeys: (tell: Untyped) => tell(null, [...entries.keys()]),
  };
}

function installFastStore(native: Native): void {
  const entries = native.handset.kept('fastStore');
  const read = (kind: string) => (key: string) =>
    typeof entries.get(key) === kind ? entries.get(key) : undefined;
  const objects = native.registry({
    MMKVPlatformContext: { getBaseDirectory: () => '/', getAppGroupDirectory: () => undefined },
    MMKVFactory: { createMMKV: () => objects.MMKV },
    MMKV: {
      set: (key: string, value: unknown) => void entries.set(key, value),
      getString: read('string'),
      getNumber: read('number'),
      getBoolean: read('boolean'),
      remove: (key: string) => entries.delete(key),
      contains: (key: string) => entries.has(key),
      getAllKeys: () => [...entries.keys()],
    },
  });
  native.engine.global.NitroModulesProxy = native.module('Nitro', {
    version: nitroVersion,
    createHybridObject: (name: string) => objects[name],
    box: () => ({ unbox: () => ({ isHybridObject: () => false }) }),
  });
}
