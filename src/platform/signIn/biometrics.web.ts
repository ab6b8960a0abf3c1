import { device } from '#/platform/device.web';
import { vendorLink } from '#/platform/vendors/vendorLink.web';
import type { CheckResult, Sensor } from './biometrics';

export type { CheckResult, Sensor } from './biometrics';

export const biometrics = {
  async sensor(): Promise<Sensor | null> {
    if (!(await vendorLink.get('biometrics/sensor'))) return null;
    return device.os === 'ios' ? 'face' : 'fingerprint';
  },

  check: async (_promptMessage: string): Promise<CheckResult> =>
    (await vendorLink.get('biometrics/check')) ?? 'dismissed',
};
