import { phoneRecord } from './phoneRecords.web';

const record = phoneRecord('crashReports');

export const crashReports = {
  log: (line: string) => record('log', line),
  recordError: (error: Error) => record('recordError', error.message),
  setUserId: (id: string) => record('setUserId', id),
  setAttributes: (attributes: Record<string, string>) => record('setAttributes', attributes),
};
