import { keyValue } from '#/platform/storage/keyValue';

/** What the programmes keep on the phone, each as JSON under its name. */
type Entries = {
  currentPatientCategory: { patientCategory: number };
  skipVideo: true;
};

/** The store serves these in the order in which they were asked, so nobody has to wait for a write. */
export const stored = {
  async get<Name extends keyof Entries>(name: Name): Promise<Entries[Name] | undefined> {
    const text = await keyValue.get(name);
    try {
      return JSON.parse(text ?? 'null') ?? undefined;
    } catch {
      return undefined;
    }
  },
  set<Name extends keyof Entries>(name: Name, value: Entries[Name]): void {
    keyValue.set(name, JSON.stringify(value));
  },
  remove(name: keyof Entries): void {
    keyValue.remove(name);
  },
};
