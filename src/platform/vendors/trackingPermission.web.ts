import type { TrackingStatus } from './trackingPermission';

let answered = false;

/** The browser plays an iPhone whose user allows it. */
export const trackingPermission = {
  status: async (): Promise<TrackingStatus> => (answered ? 'authorized' : 'not-determined'),
  async request(): Promise<void> {
    answered = true;
  },
};
