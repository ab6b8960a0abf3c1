import {
  getCrashlytics,
  log,
  recordError,
  setAttributes,
  setUserId,
} from '@react-native-firebase/crashlytics';

import { quietly } from './quietly';

export const crashReports = {
  /** Adds a line to the log that goes with the next report. */
  log: (line: string) => quietly(() => log(getCrashlytics(), line)),
  recordError: (error: Error) => quietly(() => recordError(getCrashlytics(), error)),
  setUserId: (id: string) => quietly(() => setUserId(getCrashlytics(), id)),
  setAttributes: (attributes: Record<string, string>) =>
    quietly(() => setAttributes(getCrashlytics(), attributes)),
};
