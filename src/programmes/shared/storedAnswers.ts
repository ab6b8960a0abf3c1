import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';

/** What the programmes keep on the phone, each as JSON under its name. */
type Entries = {
  currentPatientCategory: { patientCategory: number };
  skipVideo: true;
};

/** The store serves these in the order in which they were asked, so nobody has to wait for a write. */
export const stored = {
  get: <Name extends keyof Entries>(name: Name) => storedValue<Entries[Name]>(name),
  set<Name extends keyof Entries>(name: Name, value: Entries[Name]): void {
    keyValue.set(name, JSON.stringify(value));
  },
  remove(name: keyof Entries): void {
    keyValue.remove(name);
  },
};
