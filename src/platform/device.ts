import * as Application from 'expo-application';
import * as Cellular from 'expo-cellular';
import { randomUUID } from 'expo-crypto';
import * as Device from 'expo-device';
import * as SecureStore from 'expo-secure-store';
import { Platform } from 'react-native';

import { packageIds } from './packageIds';

const deviceIdEntry = 'deviceId';
let iosDeviceId = '';

/** iOS hands out its vendor id only asynchronously, and a new one after a reinstall: the keychain keeps ours. */
function keychainDeviceId(): string {
  if (iosDeviceId) return iosDeviceId;
  try {
    iosDeviceId = SecureStore.getItem(deviceIdEntry) ?? '';
    if (iosDeviceId) return iosDeviceId;
    iosDeviceId = randomUUID();
    SecureStore.setItem(deviceIdEntry, iosDeviceId, {
      keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
    });
  } catch {
    // The keychain is locked until the first unlock: this run has an id of its own, the stored one stays.
    iosDeviceId ||= randomUUID();
  }
  return iosDeviceId;
}

export const device = {
  os: Platform.OS === 'ios' ? 'ios' : 'android',
  packageId: Application.applicationId ?? packageIds.main,
  version: Application.nativeApplicationVersion ?? '',
  buildNumber: Application.nativeBuildVersion ?? '',
  isTablet: Device.deviceType === Device.DeviceType.TABLET,
  systemVersion: Device.osVersion ?? '',
  model: Device.modelName ?? '',
  uniqueId: (): string => (Platform.OS === 'ios' ? keychainDeviceId() : Application.getAndroidId()),
  async carrier(): Promise<string> {
    try {
      return (await Cellular.getCarrierNameAsync()) ?? '';
    } catch {
      return '';
    }
  },
  /** The ISO code of the carrier's country, empty without one; rejects when the phone can't tell. */
  carrierCountry: async (): Promise<string> => (await Cellular.getIsoCountryCodeAsync()) ?? '',
} as const;
