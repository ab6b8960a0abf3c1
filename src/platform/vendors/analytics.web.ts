import { phoneRecord } from './phoneRecords.web';

const record = phoneRecord('analytics');

export const analytics = {
  logEvent: (name: string, props: Record<string, unknown>) => record('logEvent', name, props),
  setUserId: (id: string) => record('setUserId', id),
  setUserProperties: (props: Record<string, string>) => record('setUserProperties', props),
  reset: () => record('reset'),
};
