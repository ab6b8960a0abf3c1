import { useLayoutEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

import { isPressedAgain } from '#/platform/views/doublePress';

/** On one control, presses that come closer together than this are one. */
const ONE_PRESS_MS = 200;
/** The second tap of a double one comes within this. */
const DOUBLE_TAP_MS = 300;
/** Where a press may deny an illness, nobody presses by intent what came a shorter time ago. */
const UNREAD_MS = 500;

type Control = { cameAt: number; pressedAt?: number };

let changedAt: number | undefined;
let askedAt: number | undefined;
/** Of the last press that was taken, on whatever control. */
let last: Control | undefined;

/** Either way, since the phone's owner may set the clock back. */
const isWithin = (time: number, since?: number) => since !== undefined && Math.abs(Date.now() - since) < time;

/**
 * Whether a control takes a press: one tap does one thing. The second tap of a double one does nothing, neither to the
 * control that took the first nor to one that has come in its place since: on a new screen, in the next step, under a
 * sheet that has closed, or because the row above it was removed. Anywhere else a quick press counts.
 */
export function usePressRule(): (event?: GestureResponderEvent) => boolean {
  const [control] = useState((): Control => ({ cameAt: Date.now() }));
  return (event) => takesPress(control, event);
}

function takesPress(control: Control, event?: GestureResponderEvent): boolean {
  const isDouble = isWithin(ONE_PRESS_MS, control.pressedAt);
  const isNew =
    isWithin(DOUBLE_TAP_MS, control.cameAt) ||
    isWithin(DOUBLE_TAP_MS, changedAt) ||
    isWithin(UNREAD_MS, askedAt);
  const hasMovedHere = last !== control && isWithin(DOUBLE_TAP_MS, last?.pressedAt);
  const isAgain = event && isPressedAgain(event);
  // Who hears the phone presses what was read out, however new it is.
  if (isAgain === undefined ? isDouble : isAgain && (isDouble || isNew || hasMovedHere)) return false;
  control.pressedAt = Date.now();
  last = control;
  return true;
}

/** Older controls have come under the finger. */
export function noteNewView(): void {
  changedAt = Date.now();
}

/** For a view that changes without new controls: it opens, closes, or asks the next question. */
export function useChangeUnderFinger(change: unknown): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change counts, and the end too
  useLayoutEffect(() => {
    noteNewView();
    return noteNewView;
  }, [change]);
}

/** For a question whose "none" may lie where "Continue" was just now. */
export function useQuestionUnderFinger(isShown: boolean): void {
  useLayoutEffect(() => {
    if (isShown) askedAt = Date.now();
  }, [isShown]);
}
