/*
 * Plays the native side of Expo's packages, so that the app's own code can run in Node.
 * `expoHalves` builds one table of modules from the handset: the system and edition decide what is
 * in it, the clock gives the times, and the service's answers settle sign-in and biometrics.
 * Secrets lie in a map that the handset keeps. Encryption is really carried out, with Node's AES,
 * so what the app seals it can open again with the same key.
 */
import { createCipheriv, createDecipheriv, randomBytes, randomFillSync, randomUUID } from 'node:crypto';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';

import { packageIds } from '../../src/platform/packageIds';
import { sharedClass } from '../rig/expoGlobal';
import type { Untyped } from '../rig/handset';
import type { Half, Halves, Native } from '../rig/native';
import { fileSystemHalf } from './files';
import { fetchHalf } from './network';

/** What the user picks, whenever a photo or a document is asked for. */
export const PICKED_FILE = join(__dirname, '../../src/assets/auth_thumb.png');

const VIDEO_LENGTH = 1000;

/**
 * Serves for looking a permission up as well as for asking, so the app gets the same yes whichever
 * it does first.
 */
const granted = async () => ({ status: 'granted', granted: true, canAskAgain: true, expires: 'never' });
const nothing = () => {};

/** The modules of Expo's packages. A new package gets its row here. */
export function expoHalves(native: Native): Halves {
  // `answers` is kept whole and looked into at the time of a call. Taking single answers out of it
  // here would freeze them, and a later change for an errand would go unnoticed.
  const { os, build, clock, service } = native.handset;
  const { answers } = service.phone;
  const isIos = os === 'ios';
  const uri = String(pathToFileURL(PICKED_FILE));
  const photo = async () => ({ canceled: false, assets: [{ uri, mimeType: 'image/png' }] });
  /** It hands on the picture that it was given. */
  const Picture = sharedClass(native, 'ImageManipulator', {
    // Returns the object itself, so that saving can follow on it. These have to be methods and not
    // arrow functions, since `this` holds what the picture was made with.
    async renderAsync() {
      return this;
    },
    async saveAsync() {
      return { uri: this.madeWith[0] };
    },
  });
  // For a module that one system lacks, `!isIos && …` leaves `false` under its name. Inside a
  // module the same form is spread, and spreading `false` adds no operation at all.
  return {
    ExpoFetchModule: fetchHalf(native),
    ExponentConstants: { manifest: { extra: { edition: build.edition } }, executionEnvironment: 'bare' },
    ExpoApplication: {
      applicationId: packageIds[build.edition],
      applicationName: build.edition === 'pregnancy' ? 'Pemo' : 'Qelvora',
      nativeApplicationVersion: '1.0.0',
      nativeBuildVersion: '1',
      ...(!isIos && { androidId: 'a1b2c3d4e5f60718', getInstallReferrerAsync: async () => '' }),
    },
    ScreenAtEar: { watch() {} },
    TimeSinceStart: !isIos && { now: () => clock.now },
    ExpoDevice: { deviceType: 1, osVersion: '15', modelName: 'Phone' },
    ExpoCellular: { getCarrierNameAsync: async () => 'Carrier', getIsoCountryCodeAsync: async () => 'jo' },
    ExpoAsset: { downloadAsync: async (url: string) => url },
    ExpoSplashScreen: {},
    FileSystem: fileSystemHalf(native),
    ExpoIntentLauncher: !isIos && { startActivity: async () => ({ resultCode: 0 }) },
    ExpoSharing: {},
    ExpoClipboard: {},
    ExpoStoreReview: { isAvailableAsync: async () => true, requestReview: async () => {} },
    ExpoLocation: {
      getForegroundPermissionsAsync: granted,
      requestForegroundPermissionsAsync: granted,
      // No earlier place is known, so the app has to ask for the current one.
      getLastKnownPositionAsync: async () => null,
      // The time is read from the handset's clock at the call, so the position is as new as the
      // app's own idea of now.
      getCurrentPositionAsync: async () => ({
        coords: { latitude: 31.95, longitude: 35.91 },
        timestamp: clock.now,
      }),
    },
    ExpoWebBrowser: {
      getCustomTabsSupportingBrowsersAsync: async () => ({ browserPackages: ['browser'] }),
      openBrowserAsync: async () => ({ type: 'opened' }),
      ...(isIos && { dismissBrowser: async () => ({ type: 'dismiss' }) }),
    },

    ExpoCrypto: {
      // Called without arguments on purpose: Node would take whatever the caller hands over for
      // options.
      randomUUID: () => randomUUID(),
      // Fills the caller's own array and returns that same one.
      getRandomValues: (bytes: Uint8Array) => randomFillSync(bytes),
    },
    ExpoCryptoAES: cipherHalf(native),
    ExpoSecureStore: secrets(native),
    ExpoLocalAuthentication: {
      getEnrolledLevelAsync: async () => (answers['biometrics/sensor'] ? 3 : 0),
      supportedAuthenticationTypesAsync: async () => [isIos ? 2 : 1],
      // Whatever isn't "passed" fails, a missing answer too. The error comes along even on
      // success, so `success` is what counts.
      authenticateAsync: async () => ({
        success: answers['biometrics/check'] === 'passed',
        error: 'user_cancel',
      }),
    },
    ExpoAppleAuthentication: isIos && {
      // With no answer set, it still resolves, but with the id, the token and the names undefined.
      requestAsync: async () => {
        const { id, token, email, firstName, lastName } = answers['sign-in/apple'] ?? {};
        const fullName = { givenName: firstName, familyName: lastName };
        return { user: id, identityToken: token, authorizationCode: 'code', email, fullName };
      },
    },
    ExpoTrackingTransparency: { getPermissionsAsync: granted, requestPermissionsAsync: granted },

    ExponentImagePicker: {
      requestCameraPermissionsAsync: granted,
      requestMediaLibraryPermissionsAsync: granted,
      launchCameraAsync: photo,
      launchImageLibraryAsync: photo,
      ...(!isIos && { getPendingResultAsync: async () => null }),
    },
    ExpoImageManipulator: { manipulate: (picture: string) => new Picture(picture) },
    ExpoDocumentPicker: {
      getDocumentAsync: async () => ({ assets: [{ uri, name: 'report.pdf', mimeType: 'application/pdf' }] }),
    },

    ExpoVideo: {
      VideoPlayer: sharedClass(native, 'VideoPlayer', {
        play() {
          // The end is set on the handset's clock. `play` has to be a method for `this`, and the
          // arrow function inside keeps it until the event is raised.
          clock.after(VIDEO_LENGTH, () => this.emit('playToEnd'));
        },
        pause: nothing,
        replace: nothing,
      }),
    },

    ExpoAudio: {
      requestRecordingPermissionsAsync: granted,
      AudioRecorder: sharedClass(native, 'AudioRecorder'),
      AudioPlayer: sharedClass(native, 'AudioPlayer', {
        play: nothing,
        pause: nothing,
        remove: nothing,
        replace: nothing,
        setActiveForLockScreen: nothing,
      }),
    },

    ExpoKeepAwake: { activate: nothing, deactivate: nothing },
    ExpoBadgeModule: {},
    ExpoBackgroundNotificationTasksModule: {},
    ExpoNotificationCategoriesModule: {},
    ExpoNotificationChannelGroupManager: !isIos && {},
    ExpoNotificationChannelManager: !isIos && {},
    ExpoNotificationPermissionsModule: { getPermissionsAsync: granted, requestPermissionsAsync: granted },
    ExpoNotificationPresenter: { getPresentedNotificationsAsync: async () => [] },
    ExpoNotificationScheduler: { scheduleNotificationAsync: async (id: string) => id },
    ExpoNotificationsEmitter: { getLastNotificationResponse: () => null },
    ExpoNotificationsHandlerModule: {},
    ExpoPushTokenManager: {},
    NotificationsServerRegistrationModule: {},
  };
}

/**
 * The calls that wait and those that don't share one map, so a value written by one kind is at
 * once there for the other.
 */
function secrets({ handset }: Native): Half {
  const entries = handset.kept('secrets');
  // A missing key gives null, while an empty text that was stored comes back as it is.
  const read = (key: string) => entries.get(key) ?? null;
  // The text comes before the key here. `void` drops the map that `set` returns, so the caller
  // gets undefined.
  const write = (text: Untyped, key: string) => void entries.set(key, text);
  return {
    getValueWithKeySync: read,
    setValueWithKeySync: write,
    getValueWithKeyAsync: async (key) => read(key),
    setValueWithKeyAsync: async (text, key) => write(text, key),
    deleteValueWithKeyAsync: async (key) => void entries.delete(key),
  };
}

/** The phone's own cipher. A key is made with its digits, and sealed data with nonce, secret and seal in base64. */
function cipherHalf(native: Native): Half {
  const METHOD = 'aes-256-gcm';
  // In bytes. The key's 32 are the 256 bits of the method, written as 64 hex digits.
  const [KEY, NONCE, SEAL] = [32, 12, 16];
  // Gives back what the object was made with: the hex digits of a key, or the base64 of sealed
  // data. An arrow function would have no `this` of the object.
  const itself = async function (this: Untyped) {
    return this.madeWith[0];
  };
  const EncryptionKey = sharedClass(native, 'EncryptionKey', { encoded: itself });
  const SealedData = sharedClass(native, 'SealedData', { combined: itself });
  const makers = {
    generate: async () => new EncryptionKey(randomBytes(KEY).toString('hex')),
    import: async (digits: string) => new EncryptionKey(digits),
  };
  // Puts the makers on the class itself, not on its objects. Another way to make a key takes just
  // one more entry in `makers`.
  for (const [name, make] of Object.entries(makers))
    EncryptionKey[name] = native.operation('EncryptionKey', name, make);
  // Two base64 texts can be joined like this because the nonce has 12 bytes: they fill 16
  // characters exactly, with no padding in the middle. The secret has to bring its seal at its
  // end.
  SealedData.fromParts = (nonce: string, secret: string) => new SealedData(nonce + secret);
  const keyOf = ({ madeWith }: Untyped) => Buffer.from(madeWith[0], 'hex');
  return {
    EncryptionKey,
    SealedData,
    async encryptAsync(text: Uint8Array, key: object) {
      // New for each text. With GCM a nonce that came twice under one key would undo the secrecy.
      const nonce = randomBytes(NONCE);
      const cipher = createCipheriv(METHOD, keyOf(key), nonce);
      const secret = [cipher.update(text), cipher.final()];
      // The seal can be had only after `final`, which the line above has called. Nonce, secret and
      // seal lie in this order: a text of 5 bytes gives 12 + 5 + 16 = 33 bytes, or 44 characters
      // of base64.
      return new SealedData(Buffer.concat([nonce, ...secret, cipher.getAuthTag()]).toString('base64'));
    },
    async decryptAsync({ madeWith }: Untyped, key: object) {
      const sealed = Buffer.from(madeWith[0], 'base64');
      const cipher = createDecipheriv(METHOD, keyOf(key), sealed.subarray(0, NONCE));
      cipher.setAuthTag(sealed.subarray(-SEAL));
      // Cuts the secret out between nonce and seal, bytes 12 to 17 of 33 in the same example.
      // `final` throws if the seal doesn't fit the key and the data, so nothing is returned unless
      // it does.
      return new Uint8Array([...cipher.update(sealed.subarray(NONCE, -SEAL)), ...cipher.final()]);
    },
  };
}
