// What the phone bundle's own code costs where nothing compiles it, as on a phone. `scripts/bench.mjs` runs it in a
// Node whose compilers are off, and sets each time against that of something plain.
import { Session } from 'node:inspector/promises';

import { startService } from '../../local/service';
import { loadLayoutEngine } from '../../phone/layout/layOut';
import { makeBundle } from '../../phone/rig/makeBundle';
import { Phone } from '../../phone/rig/phone';

const pages = {
  empty: 'scripts/bench/empty.tsx',
  chat: 'scripts/bench/chat.tsx',
  feed: 'scripts/bench/feed.tsx',
};
const BETWEEN_SAMPLES = 250;
/** When a sample comes later than this, the machine was at other work. */
const LATEST_SAMPLE = 1000;
const SAVED_AFTER = 1000;
const FRAMES = 200;
/** A quick flick moves about this far in a frame. */
const STEP = 80;

const session = new Session();

/** The milliseconds in which the bundle was at work, and not the played phone around it. */
async function ownTime(work: () => Promise<unknown>): Promise<number> {
  globalThis.gc?.();
  await session.post('Profiler.start');
  await work();
  const { nodes, samples = [], timeDeltas = [] } = (await session.post('Profiler.stop')).profile;
  // A built-in function has no file, and counts for its caller. Callers stand before what they call.
  const files = new Map<number, string>();
  for (const { id, callFrame, children = [] } of nodes) {
    const file = callFrame.url || files.get(id) || '';
    for (const one of [id, ...children]) files.set(one, file);
  }
  const isOwn = (id: number) => files.get(id) === 'bundle';
  const timeOf = (at: number) => Math.min(timeDeltas[at] ?? 0, LATEST_SAMPLE);
  return samples.reduce((sum, id, at) => sum + (isOwn(id) ? timeOf(at) : 0), 0) / 1000;
}

async function main() {
  await loadLayoutEngine();
  await makeBundle('android');
  for (const entry of Object.values(pages)) await makeBundle('android', entry);
  session.connect();
  await session.post('Profiler.enable');
  await session.post('Profiler.setSamplingInterval', { interval: BETWEEN_SAMPLES });

  const service = await startService();
  const member = new Phone('android', service);
  await member.start();
  await member.signInAs('sara');
  await member.pass(SAVED_AFTER);

  async function save(run: number) {
    const { Constants } = member.exportsOf('src/core/settings/constants.ts');
    const { updateUserField } = member.exportsOf('src/core/store/actions.ts');
    Constants.store.dispatch(updateUserField({ lastRun: run }));
    await member.pass(SAVED_AFTER);
  }

  async function firstStart(entry?: string) {
    const phone = new Phone('android', service);
    const time = await ownTime(() => phone.start({ entry }));
    const views = phone.viewCount();
    phone.close();
    return { time, views };
  }

  /** For each row that a flick brings. */
  async function rowTime(page: 'chat' | 'feed', isPlain = false) {
    const phone = new Phone('android', service);
    await phone.start({ entry: pages[page] });
    if (isPlain) phone.global.measures.showPlain();
    await phone.pass(SAVED_AFTER);
    // Every row has a name that ends in its number.
    const lastRow = () => Math.max(...phone.testIds().map((id) => Number(/\d+$/.exec(id))));
    const before = lastRow();
    const time = await ownTime(async () => {
      for (let frame = 1; frame <= FRAMES; frame++) await phone.scroll('RCTScrollView', frame * STEP);
    });
    const rows = lastRow() - before;
    phone.close();
    return time / rows;
  }

  /** What `scripts/bench.mjs` asks a phone for. */
  async function run(count: number) {
    const empty = await firstStart(pages.empty);
    const guest = await firstStart();
    const start = await ownTime(() => member.start());
    const memberViews = member.viewCount();
    await member.pass(SAVED_AFTER);
    return {
      guest: { measured: guest.time, bare: empty.time },
      guestViews: { measured: guest.views, bare: empty.views },
      member: { measured: start, bare: empty.time },
      memberViews: { measured: memberViews, bare: empty.views },
      save: { measured: await ownTime(() => save(count)), bare: empty.time },
      chat: { measured: await rowTime('chat'), bare: await rowTime('chat', true) },
      feed: { measured: await rowTime('feed'), bare: await rowTime('feed', true) },
    };
  }

  const runs = [];
  for (let count = 0; count < Number(process.env.RUNS); count++) runs.push(await run(count));
  console.log(JSON.stringify(runs));
  process.exit();
}

main();
