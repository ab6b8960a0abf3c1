import { QVBridge } from '#/bridge/QVBridge';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';

const LONGEST_WAIT_MS = 10_000;

/** The phone's push token, or nothing. Requests wait for it, so it settles even when the phone never answers. */
export function getFCMToken(): Promise<string | undefined> {
  return new Promise((resolve) => {
    setTimeout(resolve, LONGEST_WAIT_MS);
    askForToken().then(
      (token) => resolve(token || undefined),
      () => resolve(undefined),
    );
  });
}

async function askForToken(): Promise<string | null | undefined> {
  if (device.os === 'ios') return (await keyValue.get('deviceToken')) || push.getToken();
  return new Promise((resolve) => QVBridge.getFCMToken(resolve));
}
