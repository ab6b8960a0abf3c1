/*
 * Answers the native calls of the Firebase packages. `half` reads from a package which operations
 * a module has and makes them do nothing, and `firebaseHalves` puts its own over those that matter
 * to the app. They look into the service's answers when called, so an answer can change during a
 * run. `deliverInBackground` goes the other way and brings a message into the running app.
 */
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

import type { Untyped } from '../rig/handset';
import { type Half, type Halves, type Native, withConstants } from '../rig/native';
import type { Run } from '../rig/run';

export type Message = { notification?: { title?: string; body?: string }; data: Record<string, string> };

/**
 * The folder that holds the vendor's packages side by side, found from where the app package is
 * installed.
 */
const packages = join(dirname(require.resolve('@react-native-firebase/app/package.json')), '..');

/** How the vendor writes the kinds of a document's values. */
const [TEXT, RECORD] = [8, 16];

/** Push, remote configuration, analytics, crash reports and the hosted texts. They answer as the local service's. */
export function firebaseHalves({ handset }: Native): Halves {
  const { build, faults, line, service } = handset;
  const { answers } = service.phone;
  const app = { appConfig: { name: '[DEFAULT]' }, options: { appId: '1:1:app:1', projectId: 'example' } };
  const reported = async ({ message, frames }: Untyped) =>
    faults.add('Reported', [message, ...frames.map((frame: Untyped) => frame.src)].join('\n'));

  return {
    ...half(
      'app/App',
      withConstants({ NATIVE_FIREBASE_APPS: build.hasVendorFiles ? [app] : [], FIREBASE_RAW_JSON: '{}' }),
    ),
    ...half('app/Utils'),
    ...half('analytics/Analytics'),
    ...half('crashlytics/Crashlytics', { recordError: reported, recordErrorPromise: reported }),
    ...half(
      'messaging/Messaging',
      withConstants(
        { isAutoInitEnabled: true, isRegisteredForRemoteNotifications: true },
        {
          getToken: async () => answers['push-token'],
          getAPNSToken: async () => answers['push-token'],
          // Its server has to hear of it: until then it goes on sending.
          deleteToken: async () => {
            if (line.isAway) throw new Error('SERVICE_NOT_AVAILABLE');
          },
          requestPermission: async () => 1,
          getInitialNotification: async () => {
            // What isn't `data` becomes the notification: a title and data give one with the
            // title, and the data beside it. Without data there was no opened push, and the answer
            // is null.
            const { data, ...notification } = answers['opened-push'] ?? {};
            return data ? { notification, data } : null;
          },
        },
      ),
    ),
    ...half('remote-config/Config', {
      fetchAndActivate: async () => {
        const parameters = Object.entries(answers['remote-configuration'] ?? {});
        const values = Object.fromEntries(
          parameters.map(([name, value]) => [name, { value, source: 'remote' }]),
        );
        // Each value is wrapped with its source, so a parameter `a` of "1" becomes `a: { value:
        // "1", source: "remote" }`. With no configuration set, the values are empty.
        return { result: true, constants: { values } };
      },
    }),
    ...half('firestore/Firestore'),
    ...half('firestore/FirestoreCollection'),
    ...half('firestore/FirestoreTransaction'),
    ...half('firestore/FirestoreDocument', {
      // The end of the path picks the table; a path that doesn't end in /userApp gets the
      // pregnancy app's.
      documentGet: async (_app: string, _database: string, path: string) => {
        const table = answers[path.endsWith('/userApp') ? 'text-table/userApp' : 'text-table/pregnancyApp'];
        return {
          path,
          exists: table !== null,
          data: table ? fieldsOf(table) : undefined,
          metadata: [false, false],
        };
      },
    }),
  };
}

/** Android runs a task for such a message; an iPhone raises an event. */
export function deliverInBackground(run: Run, message: Message): void {
  if (run.native.handset.os === 'ios') run.native.emit('rnfb_messaging_message_received_background', message);
  else run.callRegistry('startHeadlessTask', 1, 'ReactNativeFirebaseMessagingHeadlessTask', message);
}

/** This vendor's code calls only the operations that a half lists, so they are read from its package. */
function half(path: string, known: Half = {}): Halves {
  // So "remote-config/Config" gives NativeRNFBTurboConfig, which is both the module's name and
  // that of its file in remote-config/specs.
  const name = `NativeRNFBTurbo${path.split('/')[1]}`;
  const source = readFileSync(join(packages, dirname(path), 'specs', `${name}.ts`), 'utf8');
  // Finds names that stand two spaces in and are followed by a bracket, from the interface on. It
  // leans on how the package lays out its source.
  const operations = [...source.slice(source.indexOf('interface Spec')).matchAll(/^ {2}(\w+)\(/gm)];
  const quiet = Object.fromEntries(operations.map(([, operation]) => [operation, async () => {}]));
  // The order matters: `getConstants` has to answer at once and so replaces the quiet one, which
  // would give a promise, and `known` comes last to win over both.
  return { [name]: { ...quiet, getConstants: () => ({}), ...known } };
}

/**
 * Works its way down: `{ a: "x", b: { c: "y" } }` becomes `{ a: [8, "x"], b: [16, { c: [8, "y"] }]
 * }`. Values have to be texts or records of them.
 */
const fieldsOf = (record: object): object =>
  Object.fromEntries(
    Object.entries(record).map(([key, value]) => [
      key,
      typeof value === 'string' ? [TEXT, value] : [RECORD, fieldsOf(value)],
    ]),
  );
