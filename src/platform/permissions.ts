import * as ImagePicker from 'expo-image-picker';
// biome-ignore lint/correctness/useReactNativePlatformComponents: used on Android only
import { Linking, type Permission, PermissionsAndroid, Platform } from 'react-native';

import { quietly } from './quietly';

/** `storage` is a question of older Android versions only; everywhere else it is granted without asking. */
export type PermissionName = 'camera' | 'photos' | 'storage';

/** From this version on, the phone's own pickers hand over what the user chose without a permission. */
const ANDROID_13 = 33;

export const permissions = {
  /** Asks the user, unless the phone knows the answer already. */
  async ask(name: PermissionName): Promise<boolean> {
    try {
      return await (Platform.OS === 'ios' ? askOnIos(name) : askOnAndroid(name));
    } catch {
      // No answer is no refusal, and the picker of documents may well work without one.
      return name === 'storage';
    }
  },

  /** Opens the app's page in the phone's settings, where a refused permission can be given. */
  openSettings: (): Promise<void> => quietly(() => Linking.openSettings()),
};

async function askOnIos(name: PermissionName): Promise<boolean> {
  if (name === 'storage') return true;
  const answer = await (name === 'camera'
    ? ImagePicker.requestCameraPermissionsAsync()
    : ImagePicker.requestMediaLibraryPermissionsAsync());
  return answer.status !== 'denied';
}

async function askOnAndroid(name: PermissionName): Promise<boolean> {
  const permission = androidPermission(name);
  return permission ? (await PermissionsAndroid.request(permission)) === 'granted' : true;
}

function androidPermission(name: PermissionName): Permission | undefined {
  if (name === 'camera') return 'android.permission.CAMERA';
  return Number(Platform.Version) < ANDROID_13 ? 'android.permission.READ_EXTERNAL_STORAGE' : undefined;
}
