import { untilAnswered } from '#/core/service/untilAnswered';
import { isRecent } from '#/core/utils/storedValue';
import { push } from '#/platform/vendors/push';
import { getFromChain, removeFromChain, saveInChain } from './secureStore';

const ENTRY = 'farewells';
/** An account that is gone by then never answers. */
const LONGEST_MS = 30 * 24 * 60 * 60 * 1000;

type Farewell = { kind: string; to: unknown; since: number };

const ways = new Map<string, (to: unknown) => Promise<boolean>>();
let list: Promise<Farewell[]> | undefined;

/**
 * For what a server must hear once somebody has left: a logout waits for no answer, and holds without a line. `say`
 * tells whether the server has heard. It is tried until then, after a restart too, so it is declared in a file that
 * every start loads. `to` holds no more of the member than it takes.
 */
export function farewell<To>(kind: string, say: (to: To) => Promise<boolean>): (to: To) => Promise<void> {
  ways.set(kind, (to) => say(to as To));
  return async (to) => {
    await change((owed) => [...owed, { kind, to, since: Date.now() }]);
    sayFarewells();
  };
}

export function sayFarewells(): Promise<void> {
  return untilAnswered('farewells', async () => {
    await Promise.all((await read()).map(sayOnce));
    await push.oldTokenGone();
    return (await read()).length === 0;
  });
}

/** What is being said just now: a logout begins two rounds. */
const underway = new Map<Farewell, Promise<void>>();

function sayOnce(one: Farewell): Promise<void> {
  const saying = underway.get(one) ?? sayOne(one).finally(() => underway.delete(one));
  underway.set(one, saying);
  return saying;
}

async function sayOne(one: Farewell): Promise<void> {
  const isHeard =
    !isRecent(one.since, LONGEST_MS) ||
    (await ways
      .get(one.kind)?.(one.to)
      .catch(() => false));
  if (isHeard) await change((owed) => owed.filter((other) => other !== one));
}

function read(): Promise<Farewell[]> {
  list ??= getFromChain(ENTRY).then((entry) => JSON.parse(entry?.password ?? '[]'));
  return list;
}

async function change(edit: (owed: Farewell[]) => Farewell[]): Promise<void> {
  list = read().then(edit);
  const owed = await list;
  await (owed.length > 0 ? saveInChain(ENTRY, '', JSON.stringify(owed)) : removeFromChain(ENTRY));
}
