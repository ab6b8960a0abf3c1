import type { PhrId, PhrPerson } from '#/core/records/health';
import { runningPregnancy } from '#/core/records/pregnancy';
import { personOf } from '#/core/session/family';
import { readJson } from '#/core/utils/storedValue';
import { changePerson, readPerson } from '#/phr/shared/changePerson';
import { storage } from '#/platform/storage/fastStore';

const ENTRY = 'maybePregnant';

/** What the records said before, by the ids of their persons. */
type Before = Record<string, string | null>;

const kept = (): Before => readJson<Before>(storage.getString(ENTRY)) ?? {};
const keep = (before: Before) => storage.set(ENTRY, JSON.stringify(before));

/** Whether somebody's "yes" in the record was a "maybe". */
export const isMaybe = (phrId: PhrId | undefined): boolean => `${phrId}` in kept();

/**
 * A record knows no "maybe", and its doctor hears of one by a "yes". The whole family can read that, and would take it for
 * one: so it stands there for as long as the consultation.
 */
export function noteMaybe({ phr_id, having_pregnancy = null }: PhrPerson, isMaybe: boolean): void {
  const { [`${phr_id}`]: before = having_pregnancy, ...others } = kept();
  keep(isMaybe ? { ...others, [`${phr_id}`]: before } : others);
}

/** For the end of a consultation, which has a record of its own of how its patient was. */
export async function endMaybes(): Promise<void> {
  for (const [phrId, having_pregnancy] of Object.entries(kept())) {
    // Somebody else may have signed in since.
    if (!personOf(phrId)) continue;
    const { code, data = {} } = await readPerson(phrId);
    const isSure = data.having_pregnancy !== 'yes' || runningPregnancy(data);
    const isEnded =
      code === 200 && (isSure || (await changePerson(phrId, { having_pregnancy })).code === 200);
    if (isEnded) noteMaybe({ phr_id: Number(phrId) }, false);
  }
}
