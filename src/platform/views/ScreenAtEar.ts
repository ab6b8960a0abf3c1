import { requireOptionalNativeModule } from 'expo';
import { useEffect } from 'react';

const screen = requireOptionalNativeModule<{ watch(isOn: boolean): void }>('ScreenAtEar');

/** For as long as it is drawn, a phone that is held to the ear switches its screen off, and takes no press of a cheek. */
export function ScreenAtEar(): null {
  useEffect(() => {
    screen?.watch(true);
    return () => screen?.watch(false);
  }, []);
  return null;
}
