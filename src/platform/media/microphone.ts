import { requestRecordingPermissionsAsync } from 'expo-audio';
// biome-ignore lint/correctness/useReactNativePlatformComponents: used on Android only
import { PermissionsAndroid, Platform } from 'react-native';

export type MicStatus = 'granted' | 'blocked';

export const canOpenSettings: boolean = true;

export function checkMicPermission(): Promise<MicStatus> {
  return (Platform.OS === 'ios' ? askOnIos() : askOnAndroid()).catch(() => 'blocked');
}

async function askOnIos(): Promise<MicStatus> {
  return (await requestRecordingPermissionsAsync()).granted ? 'granted' : 'blocked';
}

/**
 * With the second one a call in the app gives way to one over the phone network, with the third it is heard through
 * Bluetooth earphones and hearing aids. It does without either.
 */
async function askOnAndroid(): Promise<MicStatus> {
  const answers = await PermissionsAndroid.requestMultiple([
    'android.permission.RECORD_AUDIO',
    'android.permission.READ_PHONE_STATE',
    'android.permission.BLUETOOTH_CONNECT',
  ]);
  return answers['android.permission.RECORD_AUDIO'] === 'granted' ? 'granted' : 'blocked';
}
