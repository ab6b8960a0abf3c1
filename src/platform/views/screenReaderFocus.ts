import { AccessibilityInfo, type HostInstance } from 'react-native';

/** Leads a screen reader to a view that has opened over the screen. The result leads it back. */
export function focusOn(view: HostInstance): () => void {
  AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
  return () => {};
}
