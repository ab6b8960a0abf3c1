const REPEATS = 5;
const FRAMES = 60;
const TICK = 5;
const TICKS = 80;
/** A quick flick on a phone moves about this far in a frame. */
export const STEP = 80;

/** The middle one of a few measurements, since anything else on the machine can disturb one of them. */
export async function middle(measurement: () => Promise<number>): Promise<number> {
  const times: number[] = [];
  for (let count = 0; count < REPEATS; count++) times.push(await measurement());
  return median(times);
}

export function longestFrame(inEach: () => void): Promise<number> {
  return new Promise((resolve) => {
    let last = performance.now();
    let longest = 0;
    let count = 0;
    requestAnimationFrame(function frame(now) {
      longest = Math.max(longest, now - last);
      last = now;
      inEach();
      if (++count < FRAMES) requestAnimationFrame(frame);
      // The browser blurs its clock by a tenth, so three frames read as 49.9, 50 or 50.1.
      else resolve(Math.round(longest));
    });
  });
}

/** The longest frame while the page's long list scrolls, and while it stands still. */
export async function scrollingFrames() {
  await longestFrame(() => {});
  const list = [...document.querySelectorAll('div')].find((one) => one.scrollHeight > 10 * one.clientHeight);
  if (!list) throw new Error('The list does not scroll');
  const bare = await longestFrame(() => {});
  const measured = await middle(() =>
    longestFrame(() => {
      list.scrollTop += STEP;
    }),
  );
  return { measured, bare };
}

/** How late a timer comes at most. A quicker clock would leave so much behind that clearing it up shows as a block. */
export function longestBlock(): Promise<number> {
  return new Promise((resolve) => {
    let last = performance.now();
    let longest = 0;
    let count = 0;
    const timer = setInterval(() => {
      const now = performance.now();
      longest = Math.max(longest, now - last - TICK);
      last = now;
      if (++count < TICKS) return;
      clearInterval(timer);
      resolve(longest);
    }, TICK);
  });
}

export function median(values: number[]): number {
  return values.sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;
}
