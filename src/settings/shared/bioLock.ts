import { Constants } from '#/core/settings/constants';
import { storedValue } from '#/core/utils/storedValue';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';

const ENTRY = 'bioAuthSettings';

type BioAuthSettings = {
  /** The user has made a choice. */
  seen: boolean;
  authType: 'faceId' | 'fingerprint';
  /** The app, and the private entries of its menu, open only after a biometric check. */
  active: boolean;
};

/** Nothing until the user has chosen. */
export const storedLock = () => storedValue<Partial<BioAuthSettings>>(ENTRY);

export async function isLockOn(): Promise<boolean> {
  if (!Constants.BIO_AUTH_ACTIVE && (await storedLock())?.active === true) Constants.BIO_AUTH_ACTIVE = true;
  return Constants.BIO_AUTH_ACTIVE === true;
}

export function setLock(active: boolean): Promise<void> {
  Constants.BIO_AUTH_ACTIVE = active;
  const authType = device.os === 'ios' ? 'faceId' : 'fingerprint';
  return keyValue.set(ENTRY, JSON.stringify({ seen: true, authType, active } satisfies BioAuthSettings));
}

export function forgetLock(): Promise<void> {
  Constants.BIO_AUTH_ACTIVE = false;
  return keyValue.remove(ENTRY);
}
