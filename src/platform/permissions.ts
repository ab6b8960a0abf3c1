import * as ImagePicker from 'expo-image-picker';
import { requestPermissionsAsync } from 'expo-notifications';
// biome-ignore lint/correctness/useReactNativePlatformComponents: used on Android only
import { Linking, type Permission, PermissionsAndroid, Platform } from 'react-native';

import { quietly } from './quietly';

/**
 * `storage` is a question of older Android versions only; everywhere else it is granted without asking. `alarms` are
 * notices that are heard: without it, an iPhone shows them in its list alone.
 */
export type PermissionName = 'camera' | 'photos' | 'storage' | 'alarms';

/** From this version on, the phone's own pickers hand over what the user chose without a permission. */
const ANDROID_13 = 33;

export const permissions = {
  /** Asks the user, unless the phone knows the answer already. */
  async ask(name: PermissionName): Promise<boolean> {
    try {
      if (name === 'alarms') return await mayRing();
      return await (Platform.OS === 'ios' ? askOnIos(name) : askOnAndroid(name));
    } catch {
      // No answer is no refusal: the picker of documents may well work without one, and an alarm ring.
      return name === 'storage' || name === 'alarms';
    }
  },

  /** Opens the app's page in the phone's settings, where a refused permission can be given. */
  openSettings: (): Promise<void> => quietly(() => Linking.openSettings()),
};

async function mayRing(): Promise<boolean> {
  const { status, ios } = await requestPermissionsAsync();
  return status === 'granted' && ios?.allowsSound !== false;
}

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
