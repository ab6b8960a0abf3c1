import { hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { atLogout } from '#/core/session/atLogout';
import { rememberMember } from '#/core/session/rememberMember';
import { seal, unseal } from '#/platform/cipher';
import { storage } from '#/platform/storage/fastStore';
import { readOrMakeStateKey, readStateKey } from './deviceKey';

type LastReading = { name: string; readAt: number; data: unknown };

const ENTRY = 'lastReadings';
/** Of each kind, with which a name begins: a look at the family's records pushes no advice out. */
const MOST = 10;
const kindOf = (name: string) => name.split(' ')[0];

let readings: Promise<LastReading[]> | undefined;
atLogout(() => {
  readings = undefined;
});

/**
 * Reads what must be at hand without a line, such as what a doctor has advised. While nobody answers, it is what was
 * read last on this phone, with its time as `readAt`, which `ReplyView` and `QVPaginatedList` tell.
 */
export async function orLastReading<Data>(
  name: string,
  read: () => Promise<ApiResponse<Data>>,
): Promise<ApiResponse<Data>> {
  const isSameMember = rememberMember();
  const reply = await read();
  if (!isSameMember()) return reply;
  readings ??= restore();
  if (hasAnswered(reply)) {
    const own = reply.code === 200 ? [{ name, readAt: Date.now(), data: reply.data }] : [];
    keep(
      readings.then((last) => {
        const all = [...own, ...last.filter((one) => one.name !== name)];
        const tooMany = all.filter((one) => kindOf(one.name) === kindOf(name))[MOST];
        return all.filter((one) => one !== tooMany);
      }),
    );
    return reply;
  }
  const own = (await readings).find((one) => one.name === name);
  return own && isSameMember() ? { code: 200, data: own.data as Data, readAt: own.readAt } : reply;
}

/** The same for rows that don't change, such as the names of a medicine. They are there at once, also on a slow line. */
export async function readOnce<Row>(
  name: string,
  read: () => Promise<ApiResponse<Row[]>>,
): Promise<ApiResponse<Row[]>> {
  readings ??= restore();
  const own = (await readings).find((one) => one.name === name)?.data as Row[] | undefined;
  return own?.length ? { code: 200, data: own } : orLastReading(name, read);
}

async function restore(): Promise<LastReading[]> {
  const sealed = storage.getString(ENTRY);
  try {
    const key = sealed && (await readStateKey());
    return key ? JSON.parse(await unseal(sealed, key)) : [];
  } catch {
    return [];
  }
}

async function keep(next: Promise<LastReading[]>): Promise<void> {
  readings = next;
  try {
    const key = await readOrMakeStateKey();
    const sealed = key && (await seal(JSON.stringify(await next), key));
    // Neither a newer one nor a logout has come in between.
    if (sealed && readings === next) storage.set(ENTRY, sealed);
  } catch {
    // It is there for as long as the app runs.
  }
}
