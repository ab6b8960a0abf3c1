import { device } from '#/platform/device';
import { systemToast } from '#/platform/views/systemToast';
import { showToast } from '#/ui/overlays/toast';

/** A remark that only Android makes. A browser that plays it uses the app's own toast. */
export function androidToast(text: string, length: 'SHORT' | 'LONG'): void {
  if (systemToast) systemToast(text, length);
  else if (device.os === 'android') showToast(text);
}
