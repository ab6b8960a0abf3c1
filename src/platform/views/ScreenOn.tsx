import { useKeepAwake } from 'expo-keep-awake';

/** For as long as it is drawn, the phone doesn't switch its screen off, and so stops neither the camera nor the line to the doctors. */
export function ScreenOn(): null {
  useKeepAwake(undefined, { suppressDeactivateWarnings: true });
  return null;
}
