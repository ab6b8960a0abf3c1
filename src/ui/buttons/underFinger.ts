import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

import { heldFor, isPressedAgain } from '#/platform/views/doublePress';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';

/** On one control, presses that come closer together than this are one. */
const ONE_PRESS_MS = 200;
/** The second tap of a double one comes within this. */
const DOUBLE_TAP_MS = 300;
/** Who saw or heard nothing of their press presses again within this. Nobody means what came a shorter time ago. */
const UNSEEN_MS = 1000;
/** A question takes longer to read than a button, and a wrong answer may go unnoticed. */
const UNREAD_MS = 2000;
/** A finger that was on its way when the page moved is down by then. */
const ON_ITS_WAY_MS = 500;

/**
 * `action` is what it did when it was pressed, and `turnedAt` when it came to do another thing. `newSince` is when what a
 * press does now came under the finger.
 */
type Control = { newSince: number; pressedAt?: number; action?: string; turnedAt?: number };

const changedAt = tinyStore(0);
let movedAt = 0;
/** Of the last press that was taken, on whatever control. */
let last: Control | undefined;

/** Either way, since the phone's owner may set the clock back. */
const isWithin = (time: number, since?: number) => since !== undefined && Math.abs(Date.now() - since) < time;

/**
 * Whether a control takes a press: one tap does one thing. The second tap of a double one does nothing, neither to the
 * control that took the first nor to one that has come in its place since: on a new screen, in the next step, under a
 * sheet that has closed, or because the row above it was removed. Anywhere else a quick press counts. A screen reader
 * tells no place: there a second press means the `action` that the first one has found, and no other that the same
 * control does since. `onTurn` can say what that is. Slow fingers take half a second for a double tap: a heart, or what
 * `turnsBack` at each press without another name, such as a tick, would be as before. What `isAnswer` waits until its
 * question can have been read.
 */
export function usePressRule(
  action?: string,
  onTurn?: () => void,
  { turnsBack = false, isAnswer = false } = {},
): (event?: GestureResponderEvent) => boolean {
  const [control] = useState((): Control => ({ newSince: Date.now() }));
  const turn = useEffectEvent(() => {
    if (control.pressedAt === undefined || control.action === action) return;
    Object.assign(control, { action, turnedAt: Date.now(), newSince: Date.now() });
    if (last === control) onTurn?.();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change counts
  useEffect(() => turn(), [action]);
  // The next row moves up to its place.
  useLayoutEffect(() => () => (last === control ? noteNewView() : undefined), [control]);
  return (event) => {
    const isUnread = isAnswer && control.pressedAt === undefined;
    if (!takesPress(control, isUnread ? UNREAD_MS : UNSEEN_MS, event)) return false;
    Object.assign(control, { pressedAt: Date.now(), action }, turnsBack && { newSince: Date.now() });
    last = control;
    return true;
  };
}

function takesPress(control: Control, rest: number, event?: GestureResponderEvent): boolean {
  const isOther = isWithin(UNSEEN_MS, control.turnedAt);
  const isDouble = isWithin(ONE_PRESS_MS, control.pressedAt);
  // What counts is when the finger came down: some press for half a second, and saw nothing of what came before.
  const held = event ? heldFor(event) : 0;
  const isNew = [control.newSince, changedAt.get()].some((since) => isWithin(rest + held, since));
  const hasMovedHere = last !== control && isWithin(DOUBLE_TAP_MS + held, last?.pressedAt);
  const isAgain = event && isPressedAgain(event);
  // Who hears the phone presses what was read out, however new it is.
  if (isAgain === undefined) return !isDouble && !isOther;
  return !isWithin(ON_ITS_WAY_MS + held, movedAt) && !(isAgain && (isDouble || isNew || hasMovedHere));
}

/** Older controls have come under the finger. */
export function noteNewView(): void {
  changedAt.set(Date.now());
}

/** The page has moved by itself. A finger that was on its way to one row meets another. */
export function noteMove(): void {
  movedAt = Date.now();
}

/** For a view that changes without new controls: it opens, closes, or asks the next question. */
export function useChangeUnderFinger(change: unknown): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change counts, and the end too
  useLayoutEffect(() => {
    noteNewView();
    return noteNewView;
  }, [change]);
}

/**
 * For what the phone itself moves under a finger, such as a slider, and can't refuse a single touch: whether it may be
 * touched yet. A second tap on what stood there before would set a value that nobody chose.
 */
export function useIsSeen(): boolean {
  const change = useTinyStore(changedAt);
  const [seen, setSeen] = useState<number>();
  useEffect(() => {
    const timer = setTimeout(() => setSeen(change), UNSEEN_MS);
    return () => clearTimeout(timer);
  }, [change]);
  return seen === change;
}
