const FRAMES = 60;
/** A quick flick on a phone moves about this far in a frame. */
const STEP = 80;

/** Takes a step in each frame of a second. */
export function eachFrame(step: (frame: number) => void): Promise<void> {
  return new Promise((resolve) => {
    let frame = 0;
    requestAnimationFrame(function next() {
      step(frame++);
      if (frame < FRAMES) requestAnimationFrame(next);
      else resolve();
    });
  });
}

/** Flicks through the page's long list. False when the list was held up on its way. */
export async function flick(): Promise<boolean> {
  const list = [...document.querySelectorAll('div')].find((one) => one.scrollHeight > 10 * one.clientHeight);
  if (!list) return false;
  // A list that stands on its foot counts from there.
  const step = getComputedStyle(list).flexDirection === 'column-reverse' ? -STEP : STEP;
  const end = list.scrollTop + FRAMES * step;
  await eachFrame(() => {
    list.scrollTop += step;
  });
  return Math.abs(list.scrollTop - end) < STEP;
}

export function median(values: number[]): number {
  return values.sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;
}
