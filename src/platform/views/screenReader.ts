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

/** A phone doesn't tell where its screen reader is, but that is what was pressed last, or where it was led since. */
let at: HostInstance | undefined;

/** Who heard nothing of their press presses again within this, and must not press what came in its place. */
const UNHEARD_MS = 1000;

type Screen = { isFocused(): boolean };

/** Nobody is led to what `takesAway`: who heard nothing of their press presses again. */
const controls = new Map<HostInstance, { screen: Screen; takesAway: boolean }>();
/** Where to go on from a control that was pressed, once that has gone. */
const inPlaceOf = new WeakMap<HostInstance, () => HostInstance | undefined>();

export function notePress(view: HostInstance): void {
  // Who has closed a notice over the screen is back where they were.
  const before = controls.has(view) ? undefined : at;
  at = view;
  const isThere = () => before?.isConnected && controls.get(before)?.screen.isFocused() !== false;
  inPlaceOf.set(view, () => (isThere() ? before : undefined));
}

/** The result leads a screen reader back to where it is now, or to what has taken that place. */
export function whereFocusIs(): () => void {
  const view = at;
  const lead = () => {
    const there = at === view && view && (view.isConnected ? view : inPlaceOf.get(view)?.());
    if (there) focusOn(there);
  };
  return () => {
    at = view;
    // By then the screen can take it again, unless something else has taken it.
    setTimeout(() => setTimeout(lead, view?.isConnected === false ? UNHEARD_MS : 0));
  };
}

/** For the `ref` of a control. Who has pressed it goes on from its place when it goes, as with a deleted row. */
export function noteControl(view: HostInstance, screen?: Screen, takesAway = false): () => void {
  if (screen) controls.set(view, { screen, takesAway });
  return () => {
    controls.delete(view);
    if (!inPlaceOf.has(view) || screen?.isFocused() === false) return;
    if (screen) {
      const before = controlsOf(screen).filter((other) => isBefore(other, view));
      inPlaceOf.set(view, () => {
        const last = before.findLast(({ isConnected }) => isConnected);
        const places = controlsOf(screen).filter((other) => !controls.get(other)?.takesAway);
        return places.find((other) => !last || isBefore(last, other)) ?? places.at(-1);
      });
    }
    // One that has only come to do something else is still there, and its reader may have gone on.
    if (at === view) setTimeout(() => at === view && !view.isConnected && whereFocusIs()());
  };
}

const controlsOf = (screen: Screen) =>
  [...controls.keys()]
    .filter((view) => controls.get(view)?.screen === screen)
    .sort((one, other) => (isBefore(one, other) ? -1 : 1));

/** As documents tell it. */
const FOLLOWING = 4;
const isBefore = (one: HostInstance, other: HostInstance) =>
  (one.compareDocumentPosition(other) & FOLLOWING) !== 0;

/** `whole` is the layer around the view. */
export function focusOn(view: HostInstance, _whole?: HostInstance | null): void {
  at = view;
  AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/** A finger never moves a phone's keyboard focus. */
export const isFocusByKeyboard = (_view: HostInstance) => true;

/** For a view that something covers. */
export const outOfReach = (isCovered: boolean) => ({ 'aria-hidden': isCovered });
