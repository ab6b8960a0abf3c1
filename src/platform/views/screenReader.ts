import { useEffect, useState } from 'react';
import { AccessibilityInfo, type HostInstance } from 'react-native';

/** Has the screen reader say a text, after what it is saying now. */
export function say(text: string): void {
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
}

export const useIsScreenReaderOn = () =>
  useSetting('screenReaderChanged', AccessibilityInfo.isScreenReaderEnabled);

/** Whether the phone asks for less motion. */
export const useIsMotionReduced = () =>
  useSetting('reduceMotionChanged', AccessibilityInfo.isReduceMotionEnabled);

function useSetting(change: 'screenReaderChanged' | 'reduceMotionChanged', read: () => Promise<boolean>) {
  const [isOn, setIsOn] = useState(false);
  useEffect(() => {
    read().then(setIsOn);
    const changes = AccessibilityInfo.addEventListener(change, setIsOn);
    return () => changes.remove();
  }, [change, read]);
  return isOn;
}

/** By then a screen has slid in, and the phone has led the focus to its top. */
export const SCREEN_SETTLES_MS = 600;

let lastPressed: HostInstance | undefined;

/** A phone doesn't tell where its screen reader is, but that is what was pressed last. */
export function notePress(view: HostInstance): void {
  lastPressed = view;
}

/** The result leads a screen reader back to where it is now. */
export function whereFocusIs(): () => void {
  const view = lastPressed;
  return () => {
    if (view?.isConnected) focusOn(view);
  };
}

/** `whole` is the layer around the view. */
export function focusOn(view: HostInstance, _whole?: HostInstance | null): void {
  AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/** A finger never moves a phone's keyboard focus. */
export const isFocusByKeyboard = (_view: HostInstance) => true;

/** For a view that something covers. */
export const outOfReach = (isCovered: boolean) => ({ 'aria-hidden': isCovered });
