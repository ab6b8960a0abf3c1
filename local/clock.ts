type Timer = { due: number; fire(): void; handle?: NodeJS.Timeout };

/** A longer wait overflows the runtime's timer, which then fires at once. */
const LONGEST_WAIT = 2 ** 31 - 1;

const timers = new Set<Timer>();
let ahead = 0;

/** The service's time, in place of `Date.now()`: a journey that moves the app's clock moves this one with it. */
export const now = (): number => Date.now() + ahead;

export const clockAhead = (): number => ahead;

export function setClockAhead(milliseconds: number): void {
  ahead = milliseconds;
  for (const timer of timers) arm(timer);
}

/** A timer on the service's time, which keeps no process alive. Returns the function that stops it. */
export function later(milliseconds: number, run: () => void): () => void {
  const stop = () => {
    clearTimeout(timer.handle);
    timers.delete(timer);
  };
  const timer: Timer = {
    due: now() + milliseconds,
    fire() {
      stop();
      run();
    },
  };
  timers.add(timer);
  arm(timer);
  return stop;
}

export function stopTimers(): void {
  for (const { handle } of timers) clearTimeout(handle);
  timers.clear();
}

function arm(timer: Timer): void {
  clearTimeout(timer.handle);
  const wait = Math.max(0, timer.due - now());
  timer.handle =
    wait > LONGEST_WAIT ? setTimeout(() => arm(timer), LONGEST_WAIT) : setTimeout(timer.fire, wait);
  timer.handle.unref?.();
}
