import { useEffect, useState } from 'react';

/** No wheel turns for longer, and not every phone says when one has come to rest. */
const LONGEST_TURN_MS = 1500;
/** For the screen to take in the new value. */
const TAKING_MS = 50;

const turning = new Set<object>();
let waiting: (() => void) | undefined;

function endTurn(wheel: object): void {
  turning.delete(wheel);
  if (turning.size > 0 || !waiting) return;
  setTimeout(() => {
    const step = waiting;
    waiting = undefined;
    step?.();
  }, TAKING_MS);
}

/** A wheel tells its value only when it has come to rest. Until then the buttons beside it wait. */
export function useTurns() {
  const [wheel] = useState(() => {
    let timer: ReturnType<typeof setTimeout>;
    const end = () => {
      clearTimeout(timer);
      if (turning.has(wheel)) endTurn(wheel);
    };
    const wheel = {
      begin() {
        turning.add(wheel);
        clearTimeout(timer);
        timer = setTimeout(end, LONGEST_TURN_MS);
      },
      end,
    };
    return wheel;
  });
  useEffect(() => wheel.end, [wheel]);
  return wheel;
}

/** Takes a step now, or when the last wheel has come to rest. Whoever presses again meanwhile wants no second one. */
export function afterTurns(step: () => void): void {
  if (turning.size > 0 || waiting) waiting ??= step;
  else step();
}
