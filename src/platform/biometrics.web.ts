import type { CheckResult, Sensor } from './biometrics';
import { device } from './device.web';
import { vendorLink } from './vendorLink.web';

export type { CheckResult, Sensor } from './biometrics';

export const biometrics = {
  async sensor(): Promise<Sensor | null> {
    if (!(await vendorLink.get('biometrics/sensor'))) return null;
    return device.os === 'ios' ? 'face' : 'fingerprint';
  },

  check: async (_promptMessage: string): Promise<CheckResult> =>
    (await vendorLink.get('biometrics/check')) ?? 'dismissed',
};
