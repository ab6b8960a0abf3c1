import { events } from '#/core/events';

const FIRST_WAIT = 5000;
const LONGEST_WAIT = 2 * 60_000;

/** What the app asks for by itself, so that nobody would press again. */
type Errand = 'configuration' | 'remoteConfiguration' | 'texts' | 'pushToken' | 'callToken' | 'farewells';

const turns = new Map<Errand, object>();

/**
 * Sends until that says that it was answered: again after a while, and as soon as the line or the member is back. What
 * rejects was not. A later errand of the same name takes the place of this one.
 */
export async function untilAnswered(errand: Errand, send: () => Promise<boolean>): Promise<void> {
  const turn = {};
  turns.set(errand, turn);
  for (let wait = FIRST_WAIT; turns.get(errand) === turn; wait = Math.min(2 * wait, LONGEST_WAIT)) {
    if (await send().catch(() => false)) return;
    await betterMoment(wait);
  }
}

function betterMoment(longestWait: number): Promise<void> {
  return new Promise((resolve) => {
    const end = () => {
      clearTimeout(timer);
      for (const stop of listening) stop();
      resolve();
    };
    const timer = setTimeout(end, longestWait);
    const listening = [events.on('lineIsBack', end), events.on('cameBack', end)];
  });
}
