import {
  getCrashlytics,
  log,
  recordError,
  setAttributes,
  setUserId,
} from '@react-native-firebase/crashlytics';

import { tellFirebase } from './firebase';

export const crashReports = {
  /** Adds a line to the log that goes with the next report. */
  log: (line: string) => tellFirebase(() => log(getCrashlytics(), line)),
  recordError: (error: Error) => tellFirebase(() => recordError(getCrashlytics(), error)),
  setUserId: (id: string) => tellFirebase(() => setUserId(getCrashlytics(), id)),
  setAttributes: (attributes: Record<string, string>) =>
    tellFirebase(() => setAttributes(getCrashlytics(), attributes)),
};
