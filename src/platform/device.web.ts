import ExpoConstants from 'expo-constants';
import { tabSetting } from '#/platform/storage/tabSetting.web';
import { packageIds } from './packageIds';

const deviceIdKey = 'deviceId';

let deviceId: string | undefined;

function browserDeviceId(): string {
  try {
    const stored = window.localStorage.getItem(deviceIdKey);
    if (stored) return stored;
    const id = crypto.randomUUID();
    window.localStorage.setItem(deviceIdKey, id);
    return id;
  } catch {
    return 'browser';
  }
}

export const device = {
  os: tabSetting('os') === 'ios' ? 'ios' : 'android',
  packageId: tabSetting('edition') === 'pregnancy' ? packageIds.pregnancy : packageIds.main,
  version: ExpoConstants.expoConfig?.version ?? '',
  buildNumber: String(ExpoConstants.expoConfig?.android?.versionCode ?? 1),
  isTablet: false,
  systemVersion: '',
  model: 'Browser',
  uniqueId(): string {
    deviceId ??= browserDeviceId();
    return deviceId;
  },
  carrier: async (): Promise<string> => '',
  carrierCountry: async (): Promise<string> => '',
} as const;
