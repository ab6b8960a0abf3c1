import { fetchAndActivate, getAll, getRemoteConfig } from '@react-native-firebase/remote-config';

import { hasFirebase } from './firebase';

/** Reads the settings that the service changes without a new version of the app. Rejects when it can't be reached. */
export async function fetchRemoteConfig(): Promise<Record<string, string>> {
  if (!hasFirebase()) return {};
  const config = getRemoteConfig();
  await fetchAndActivate(config);
  return Object.fromEntries(Object.entries(getAll(config)).map(([name, value]) => [name, value.asString()]));
}
