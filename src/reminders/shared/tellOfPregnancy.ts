import { findWhenFree } from '#/consultation/shared/whenFree';
import { medicineNames } from '#/core/medicine/medicineName';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { personOf } from '#/core/session/family';
import { listed } from '#/core/text/listed';
import { type TextKey, t } from '#/core/text/translate';
import { readJson } from '#/core/utils/storedValue';
import { rowsOf, titleOf } from '#/phr/shared/recordLists';
import { withOwner } from '#/phr/shared/shortName';
import { storage } from '#/platform/storage/fastStore';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { readOrKnown, ringing, ringingFor } from '../readReminders';
import { withMedicinesNow } from './medicinesNow';
import { isPastCourse } from './sameMedicine';

/**
 * What each woman has yet to read: an alarm for the insulin of her pregnancy goes on after the birth, also when the app was closed
 * behind the congratulation.
 */
const unread = () => readJson<Record<string, TextKey>>(storage.getString('pregnancyAdvice')) ?? {};

const keep = (phrId: PhrId | undefined, advice?: TextKey): void =>
  storage.set('pregnancyAdvice', JSON.stringify({ ...unread(), [String(phrId)]: advice }));

/**
 * Alarms know nothing of a pregnancy that begins or ends, and go on ringing for what may harm then. Which medicines stop,
 * only a doctor can say. Without advice nothing is said: there was no pregnancy.
 */
export function tellOfPregnancy(phrId: PhrId | undefined, advice?: TextKey): void {
  keep(phrId, advice);
  endAlarms('pregnancy', phrId);
  if (advice) tell(String(phrId), advice);
}

/** For whoever opens the app again. */
export function tellUnread(): void {
  for (const [phrId, advice] of Object.entries(unread())) tell(phrId, advice);
}

async function tell(phrId: string, advice: TextKey): Promise<void> {
  const found = await findWhenFree(async () => {
    const { data } = await readOrKnown();
    const ring = ringing(data, phrId);
    const others = advice === 'doMedicinesSuitPregnancy' ? await takenWithoutAlarm(phrId, ring) : [];
    const names = listed([medicineNames(ring), ...others].filter(Boolean));
    // What is taken later is nothing of before.
    if (data && !names) keep(phrId);
    return names ? ({ names, page: ring.length > 0 ? 'QVPhrDrugs' : 'QVPHRHome' } as const) : undefined;
  });
  // An earlier word may have waited until the member is free.
  if (!found || unread()[phrId] !== advice) return;
  showAlarm({
    kind: 'pregnancy',
    id: phrId,
    isSilent: true,
    // An hour would be taken for that of a dose.
    say: () => ({ text: withOwner(found.names, phrId), body: t(advice), hour: '' }),
    onPress: () => navigate(found.page, { phrId }),
    onClose: () => keep(phrId),
  });
}

/** By her record, and by what doctors have prescribed. */
async function takenWithoutAlarm(phrId: string, ring: DrugReminder[]): Promise<string[]> {
  const known = Promise.resolve({ code: 200, data: personOf(phrId) });
  const { data = {} } = await withMedicinesNow(phrId, known);
  const recorded = rowsOf(data, 'drug')?.map((row) => titleOf(row, 'drug')) ?? [];
  const names = [...recorded, ...(data.takesNow ?? []).map(({ title }) => title)]
    .filter((title) => !isPastCourse(title) && ringingFor({ names: [title] }, ring, phrId).length === 0)
    .map((title) => title.replace(/ · .*/, ''));
  return [...new Set(names)];
}
