import { phoneRecord } from './phoneRecords.web';
import { vendorLink } from './vendorLink.web';

type Values = Record<string, unknown>;

const record = phoneRecord('engagement');
const profile: Values = {};

export const engagement = {
  setDebugLevel: async (_level: 0 | 3) => {},
  reportNetwork: async () => {},
  fetchSettings: async () => {},

  login(fields: Values) {
    for (const name of Object.keys(profile)) delete profile[name];
    Object.assign(profile, fields);
    return record('login', fields);
  },
  updateProfile(fields: Values) {
    Object.assign(profile, fields);
    return record('updateProfile', fields);
  },
  recordEvent: (name: string, props: Values) => record('recordEvent', name, props),

  async profileProperty(name: string): Promise<string | null> {
    const value = profile[name];
    return typeof value === 'string' ? value : null;
  },
  firstSeen: async (_event: string): Promise<Date | null> => null,

  resumeInAppMessages: () => record('resumeInAppMessages'),
  onInAppButton: (listener: (values: Values) => void): (() => void) =>
    vendorLink.on('in-app-message', listener),
};
