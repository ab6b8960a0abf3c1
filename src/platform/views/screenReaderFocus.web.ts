import type { HostInstance } from 'react-native';

export function focusOn(view: HostInstance): () => void {
  const before = document.activeElement;
  const element = view as unknown as HTMLElement;
  // A field inside may have taken the focus as the view opened.
  if (!element.contains(before)) element.focus({ preventScroll: true });
  return () => {
    // A choice in the view may have sent the focus to a field behind it.
    const now = document.activeElement;
    if (now?.matches('input, textarea') && !element.contains(now)) return;
    if (before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true });
  };
}
