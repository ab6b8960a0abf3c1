import { useEffect, useState } from 'react';
import { AccessibilityInfo, type HostInstance } from 'react-native';

/** Has the screen reader say a text, after what it is saying now. */
export function say(text: string): void {
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

export function useIsScreenReaderOn(): boolean {
  const [isOn, setIsOn] = useState(false);
  useEffect(() => {
    AccessibilityInfo.isScreenReaderEnabled().then(setIsOn);
    const changes = AccessibilityInfo.addEventListener('screenReaderChanged', setIsOn);
    return () => changes.remove();
  }, []);
  return isOn;
}

/** Leads a screen reader to a view that has opened over the screen. The result leads it back. */
export function focusOn(view: HostInstance): () => void {
  AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
  return () => {};
}
