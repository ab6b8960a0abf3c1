import type { PhrId } from '#/core/records/health';
import { serverNow } from '#/core/session/serverClock';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { recentTime } from '#/core/utils/dates';
import { localMoment, momentOf } from '#/core/utils/moments';
import { readJson } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';
import { leftToRight } from '#/ui/text/leftToRight';
import { adviceNow, type Measured, type Reading, sugarUnit } from './readingAdvice';
import { takenAt } from './trackers';

/** By the person, and whether it is a blood sugar or a blood pressure. */
type Last = Record<string, Measured | undefined>;

const readLast = (): Last => readJson(storage.getString('lastMeasured')) ?? {};

/** Keeps what was measured last: a better one ends what was said of a low one. */
export function noteMeasured(phrId: PhrId, reading: Reading): void {
  const kind = sugarUnit(reading.unit) ? 'sugar' : reading.result.includes('/') && 'pressure';
  if (!kind) return;
  const all = readLast();
  const key = `${phrId} ${kind}`;
  const measured = { ...reading, phr_id: Number(phrId), created_at: momentOf(serverNow()) };
  const known = all[key];
  // One from a notebook tells nothing of now.
  if (known && takenAt(measured).date < takenAt(known).date) return;
  storage.set('lastMeasured', JSON.stringify({ ...all, [key]: measured }));
}

/** For one that was mistyped and has been deleted. */
export function forgetMeasured(phrId: PhrId, result: unknown): void {
  const isIt = ([key, one]: [string, Measured?]) =>
    key.startsWith(`${phrId} `) && one?.result === String(result);
  const kept = Object.entries(readLast()).filter((one) => !isIt(one));
  storage.set('lastMeasured', JSON.stringify(Object.fromEntries(kept)));
}

/** What to do about a low blood sugar or blood pressure, while nobody has measured again. The next dose may lower it further. */
export function sayLow(phrId: PhrId | undefined): string {
  const all = readLast();
  const said = ['sugar', 'pressure'].map((kind) => {
    const reading = all[`${phrId} ${kind}`];
    const advice = reading && adviceNow(reading, true);
    if (!advice || !/low/i.test(advice)) return '';
    const result = leftToRight(`${reading.result} ${reading.unit}`);
    return `${doseText(result, recentTime(localMoment(reading.created_at)))}\n${t(advice)}`;
  });
  return said.filter(Boolean).join('\n');
}
