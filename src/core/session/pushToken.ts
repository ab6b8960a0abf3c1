import { QVBridge } from '#/bridge/QVBridge';
import { within } from '#/core/utils/within';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';

const LONGEST_WAIT_MS = 10_000;

/** The phone's push token, or nothing. Requests wait for it, so it settles even when the phone never answers. */
export async function getFCMToken(): Promise<string | undefined> {
  return (await within(LONGEST_WAIT_MS, askForToken()).catch(() => undefined)) || undefined;
}

async function askForToken(): Promise<string | null | undefined> {
  if (device.os === 'ios') return (await keyValue.get('deviceToken')) || push.getToken();
  return new Promise((resolve) => QVBridge.getFCMToken(resolve));
}
