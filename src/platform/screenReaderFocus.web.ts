import type { HostInstance } from 'react-native';

export function focusOn(view: HostInstance): () => void {
  const before = document.activeElement;
  (view as unknown as HTMLElement).focus({ preventScroll: true });
  return () => {
    if (before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true });
  };
}
