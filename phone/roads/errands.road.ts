import type { World } from '../../local/world';
import { type Errand, leave, MINUTE, type Step } from '../errands/errand';
import { errands } from '../errands/errands';
import { expect, test } from '../fixture';
import { Phone } from '../rig/phone';
import { propsOf, type View } from '../rig/view';

const OK = 'alert_action_0';
/** The last button of a sheet that stays over the tabs. */
const DONE = 'Done';
const PATIENCE = 15_000;

const article = {
  notification: { title: 'Read this' },
  data: { redirect_to: 'article', redirect_id: '4001' },
};

type Deed = { phone: Phone; act: () => Promise<unknown>; operation: string; reads: string[] };

/** Each at one step, and a person's way out of it. */
const disturbances: Record<string, (deed: Deed) => Promise<unknown>> = {
  async 'request lost'({ phone, act, operation }) {
    phone.line.befall(operation, 'unsent');
    await act();
  },
  async 'answer lost'({ phone, act, operation }) {
    phone.line.befall(operation, 'lost');
    await act();
  },
  async 'server fails'({ phone, act, operation }) {
    phone.line.befall(operation, 'failed');
    await act();
  },
  async 'late, pressed again'({ phone, act, operation }) {
    phone.line.befall(operation, 12_000);
    await act();
    await phone.pass(3000);
    await act();
  },
  async 'pressed twice'({ phone, act, operation }) {
    phone.line.befall(operation, 1000);
    await act();
    await act();
  },
  async message({ phone, act, operation }) {
    phone.line.befall(operation, 3000);
    await act();
    await phone.emit('rnfb_messaging_notification_opened', article);
    // Who is with a doctor is asked first, and stays.
    const [opened, no] = [/^(Font size|حجم الخط)$/, 'alert_action_1'];
    await phone.see(new RegExp(`${opened.source}|^${no}$`));
    await (phone.has(opened) ? phone.emit('hardwareBackPress') : phone.press(no));
  },
  async 'ten minutes away'({ phone, act, operation }) {
    phone.line.befall(operation, 3000);
    await act();
    await leave(phone, 10);
  },
  async 'the next morning'({ phone, act }) {
    await act();
    await leave(phone, 11 * 60);
  },
  async 'reads fail'({ phone, act, reads }) {
    for (const operation of reads) phone.line.befall(operation, 'failed');
    await act();
  },
  async restart({ phone, act, operation }) {
    phone.line.befall(operation, 3000);
    await act();
    await phone.pass(1000);
    await phone.start();
    await phone.pass(5000);
  },
};
const OF_LINE = /lost|fails|late/;

/** `CASES='allergy/Save' npm run phone -- errands`: the errand, the control and the disturbance. */
const ONLY = new RegExp(process.env.CASES ?? '');

/** Nobody presses what is gone, or what has had its effect. */
const isOpen = (phone: Phone, { control, brings }: Step) =>
  phone.has(control) && !(brings && phone.has(brings));

/** The fields that were written in, by their text, and what had to be written again. */
type Written = { fields: Map<string, View>; again: Set<string> };

async function take(phone: Phone, step: Step, { fields, again }: Written): Promise<void> {
  if (!isOpen(phone, step)) return;
  const { control, text } = step;
  const field = text === undefined ? undefined : await phone.see(control);
  if (field && text !== undefined && fields.has(text)) {
    // Who finds their text there goes on from it.
    if (field === fields.get(text) || field.sent.text) return phone.perform(field, 'topFocus');
    again.add(String(control));
  }
  await step.does(phone);
  if (field && text !== undefined) fields.set(text, field);
}

const isOver = (phone: Phone, { end, unless }: Errand) =>
  (typeof end === 'function' ? end(phone) : phone.has(end)) && !(unless && phone.has(unless));

async function waitFor(phone: Phone, errand: Errand, names: (string | RegExp)[]) {
  for (let waited = 0; waited < PATIENCE; waited += 250) {
    const found = isOver(phone, errand) ? errand.end : names.find((name) => phone.has(name));
    if (found) return found;
    await phone.pass(250);
  }
  return undefined;
}

const RETRY = /^(retry|try again)$/i;

/**
 * Goes on from what the screen shows: answers alerts, and does again what had no effect, from further back each time.
 * Gives what the app said.
 */
async function finish(phone: Phone, errand: Errand, next: number, written: Written): Promise<string[]> {
  const { steps, end, opens, result } = errand;
  const said: string[] = [];
  for (let place = next, vain = 0; vain < 12; ) {
    const step = steps[place];
    const found = await waitFor(phone, errand, [OK, ...(step ? [step.control] : []), RETRY]);
    if (found === end) return ['done'];
    // Nobody reads faster what has come, and a second tap in one place would count as the first.
    await phone.pass(600);
    if (found === OK) {
      const words = phone.texts().slice(-4).join(' | ');
      await phone.press(OK);
      // Who reads the same again waits a while.
      await phone.pass(said.includes(words) ? 3 * MINUTE : 1000);
      said.push(words);
      vain++;
    } else if (found === RETRY) {
      vain++;
      await phone.press(RETRY);
    } else if (step && found) {
      await take(phone, step, written);
      place++;
    } else {
      const inView = steps.flatMap((one, index) => (isOpen(phone, one) ? [index] : []));
      const before = inView.filter((index) => index < place);
      // What was done once may have been kept, so that it is not asked for again.
      const ahead = step && inView.find((index) => index > place && index <= next);
      place = ahead ?? before.at(-1 - vain) ?? before[0] ?? inView[0] ?? -1;
      vain++;
      if (place >= 0) continue;
      await phone.open(...opens);
      await phone.pass(2000);
      if (result && phone.has(result)) return ['done'];
      place = 0;
    }
  }
  return said;
}

/**
 * What is only in the cart of a prescription was not ordered, and a file that was sent twice is shown once. A phone
 * registers for messages only half a minute after a start.
 */
const PLAYED =
  /^(phones|orders.carts|files|sample|realtime|doctor|calls|chats|verification|magicLinks|configuration|lastId|blogs|notifications|payments.(started|pages|tokens))$/;

/** Reasons that are lost keep nobody from cancelling. */
const UNLIKE = ['duration', 'answers', 'memberServiceReason', 'otherReasonText'];

/** All records of the servers, without what differs from one time to the next. */
function recordsOf(world: World, start: number): string[] {
  // An errand may end the next morning.
  const todays = [0, 1].map((days) => new Date(start + days * 24 * 60 * MINUTE).toISOString().slice(0, 10));
  const text = (row: unknown) =>
    JSON.stringify(row, (key, value) =>
      UNLIKE.includes(key) ? undefined : value instanceof Map ? [...value] : value,
    )
      .replace(/\b5\d{4}\b/g, '#')
      .replace(/\d{4}-\d\d-\d\d[T ]\d\d:\d\d(:\d\d(\.\d+)?)?Z?|\b1[78]\d{8,11}\b/g, '#')
      .replace(/\d{4}-\d\d-\d\d/g, (day) => (todays.includes(day) ? 'today' : day));
  const rowsOf = (value: unknown, path: string): string[] => {
    if (!value || typeof value !== 'object' || PLAYED.test(path)) return [];
    if (Array.isArray(value) || value instanceof Map)
      return [...value.values()].map((row) => `${path} ${text(row)}`);
    return Object.entries(value).flatMap(([key, part]) => rowsOf(part, path ? `${path}.${key}` : key));
  };
  return rowsOf(world, '');
}

function without(all: string[], some: string[]): string[] {
  const left = [...some];
  return all.filter((one) => {
    const place = left.indexOf(one);
    if (place >= 0) left.splice(place, 1);
    return place < 0;
  });
}

/** Rows that are there too often or are missing. Of a row in both lists only what differs is told. */
function changes(usual: string[], now: string[]): string[] {
  const more = without(now, usual);
  const less = without(usual, now);
  if (more.length !== 1 || less.length !== 1)
    return [
      ...more.map((row) => `more ${row.slice(0, 200)}`),
      ...less.map((row) => `less ${row.slice(0, 200)}`),
    ];
  const [is = [], was = []] = [more, less].map(([row = '']) => row.split(/,(?=")/));
  return [`${without(is, was)} instead of ${without(was, is)} in ${is[0]}`];
}

const TABS = /^tabbar(item_[14]|item_0|Item[0-4])$/;

const AGO = /منذ|ago$/;

/** What is read on each tab. */
async function tabsOf(phone: Phone): Promise<string[]> {
  const tabs = () => phone.testIds().filter((id) => TABS.test(id));
  const isCovered = () => phone.has(OK) || phone.has(DONE) || tabs().length === 0;
  for (let backs = 0; backs < 8 && isCovered(); backs++) {
    if (phone.has(OK)) await phone.press(OK);
    else await phone.emit('hardwareBackPress');
    await phone.pass(1000);
  }
  const seen: string[] = [];
  for (const tab of tabs()) {
    // Some of a guest's tabs lead to the sign-in.
    if (!phone.has(tab)) await phone.emit('hardwareBackPress');
    await phone.press(tab);
    await phone.pass(3000);
    // A list shows its further rows only then.
    if (phone.has('RCTScrollView')) for (const y of [300, 1500]) await phone.scroll('RCTScrollView', y);
    await phone.pass(1000);
    // A notice that has left stays in its place, unseen.
    const notice = phone.has('toast') ? propsOf(await phone.see('toast')).accessibilityLabel : undefined;
    const told = phone.texts().filter((text) => text !== notice && !AGO.test(text));
    seen.push(...told.map((text) => `${tab} ${text}`));
  }
  return seen;
}

/** What the tabs show otherwise than after a new start. */
async function staleOn(phone: Phone): Promise<string[]> {
  const before = await tabsOf(phone);
  // Nobody leaves a call for them.
  if (before.length === 0) return [];
  await phone.start();
  await phone.pass(5000);
  const after = await tabsOf(phone);
  return [
    ...without(before, after).map((text) => `shows ${text}`),
    ...without(after, before).map((text) => `lacks ${text}`),
  ];
}

type Disturbed = { place: number; name: string; operation: string; reads: string[] };

async function run(first: Phone, errand: Errand, start: number, disturbed?: Disturbed) {
  const { service, os } = first;
  const { as, edition = 'main', steps, opens, setUp } = errand;
  service.reset({ ahead: start - Date.now() });
  const phone = new Phone(os, service);
  phone.clock.now = start;
  phone.faults.allow(/./);
  try {
    setUp?.(service.world);
    await phone.start({ language: 'en', edition });
    if (as) await phone.signInAs(as);
    await phone.pass(5000);
    await phone.open(...opens);
    const sent: string[][] = [];
    const read: string[][] = [];
    const written: Written = { fields: new Map(), again: new Set() };
    const count = disturbed ? disturbed.place + 1 : steps.length;
    let isDone = false;
    for (const [place, step] of steps.slice(0, count).entries()) {
      const from = service.requests.length;
      if (!phone.has(step.control)) {
        await phone.see(step.control);
        // Nobody presses what has just come.
        await phone.pass(600);
      }
      const act = async () => {
        await take(phone, step, written);
        isDone ||= isOver(phone, errand);
      };
      if (place === disturbed?.place) await disturbances[disturbed.name]?.({ phone, act, ...disturbed });
      else await act();
      if (!disturbed) await phone.pass(500);
      const asked = service.requests
        .slice(from)
        .filter(({ path }) => !/register-device|pusher-auth/.test(path))
        .map(({ method, path }) => `${method} ${path}`);
      sent.push(asked.filter((operation) => !operation.startsWith('GET')));
      read.push(asked.filter((operation) => operation.startsWith('GET')));
    }
    const said = isDone ? ['done'] : await finish(phone, errand, count, written);
    const screen = phone.texts().join(' | ');
    await leave(phone, 15);
    await phone.pass(5000);
    const { again } = written;
    return {
      sent,
      read,
      said,
      again,
      screen,
      records: recordsOf(service.world, start),
      stale: await staleOn(phone),
    };
  } finally {
    phone.close();
  }
}

for (const [title, errand] of Object.entries(errands)) {
  test(`${title}, whatever happens at a step`, async ({ phone, os }) => {
    test.skip(os !== 'android');
    test.setTimeout(1_800_000);
    // The sample's hours and days hang on the time: all runs begin at the same one, which none of them reaches by itself.
    const start = Date.now() + 60 * MINUTE;
    const usual = await run(phone, errand, start);
    expect(usual.said.at(-1), usual.screen).toBe('done');
    const faults = usual.stale.map((text) => `undisturbed: ${text}`);
    if (usual.said.at(-1) !== 'done') faults.push(`undisturbed: not done on ${usual.screen}`);
    const begin = Date.now();
    let cases = 0;
    for (const [place, { control }] of errand.steps.entries()) {
      for (const name of Object.keys(disturbances)) {
        const operations = usual.sent[place] ?? [];
        const reads = usual.read[place] ?? [];
        if (name === 'reads fail' && reads.length === 0) continue;
        for (const operation of OF_LINE.test(name) ? operations : [operations[0] ?? '']) {
          if (!ONLY.test(`${title}/${control}/${name}`)) continue;
          if (errand.except?.test(`${control}/${name}`)) continue;
          cases++;
          const what = await run(phone, errand, start, { place, name, operation, reads }).then(
            ({ said, screen, records, stale, again }) => [
              ...(said.at(-1) === 'done'
                ? []
                : [`not done, said: ${said.join(', ') || `nothing on ${screen}`}`]),
              ...changes(usual.records, records),
              ...[...again].map((field) => `has to be written again: ${field}`),
              ...without(stale, usual.stale),
            ],
            (error) => [String(error.message)],
          );
          if (what.length > 0)
            faults.push(`${control} ${operation} / ${name}: ${what.join('; ').slice(0, 900)}`);
        }
      }
    }
    process.stdout.write(`${title}: ${cases} cases in ${Math.round((Date.now() - begin) / 1000)} s\n`);
    expect(faults).toEqual([]);
  });
}
