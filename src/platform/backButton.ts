import { BackHandler } from 'react-native';

/** The last listener hears the button first. One that answers true keeps the press to itself. */
export function onBackButton(listener: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}

export const exitApp: (() => void) | undefined = () => BackHandler.exitApp();
