import { nativeModule, onNativeEvent } from '#/platform/nativeModule';
import { audioOutput } from './audioOutput';
import { drugNotice } from './drugNotice';
import { googleServices } from './googleServices';
import { openingLinks } from './openingLinks';
import type { Events, Operations } from './operations';
import { pushToken } from './pushToken';
import { startCheckoutInAppPayment } from './startCheckoutInAppPayment';
import { startCheckoutPayment } from './startCheckoutPayment';
import { submitTransaction } from './submitTransaction';

/** What the app does without native code of its own, a file for each subject. */
const own = {
  ...audioOutput,
  ...drugNotice,
  ...googleServices,
  ...openingLinks,
  ...pushToken,
  startCheckoutPayment,
  submitTransaction,
  startCheckoutInAppPayment,
};

/** Returns the end of the subscription. */
function on<Name extends keyof Events>(event: Name, listener: (payload: Events[Name]) => void): () => void {
  return onNativeEvent(event, (payload) => listener(payload as Events[Name]));
}

type Bridge = Partial<Operations> & Pick<Operations, keyof typeof own> & { on: typeof on };

const native = nativeModule<Operations>('QVBridge');

/**
 * What the app asks of its native half. Where a build has a native module of this name, its operations go first.
 * One that neither has is missing: callers test for it, and its feature stays off.
 */
// A phone's module can't be spread: it finds its operations only when they are asked for by name.
export const QVBridge: Bridge = new Proxy(
  { ...own, on },
  {
    get: (ours, name) => Reflect.get(native, name) ?? Reflect.get(ours, name),
  },
);
