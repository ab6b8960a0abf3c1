import { AppState } from 'react-native';

/**
 * Waits this long, but not past the moment in which the app leaves the screen: a phone then stops its timers, and
 * may end it without a word.
 */
export async function pause(milliseconds: number): Promise<void> {
  if (AppState.currentState === 'background') return;
  await new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(timer);
      subscription.remove();
      resolve();
    };
    const timer = setTimeout(end, milliseconds);
    const subscription = AppState.addEventListener('change', end);
  });
}
