import { useKeepAwake } from 'expo-keep-awake';

/** For as long as it is drawn, the phone doesn't switch its screen off. */
export function ScreenOn(): null {
  useKeepAwake(undefined, { suppressDeactivateWarnings: true });
  return null;
}
