import { findWhenFree } from '#/consultation/shared/whenFree';
import { medicineNames } from '#/core/medicine/medicineName';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import { type TextKey, t } from '#/core/text/translate';
import { readJson } from '#/core/utils/storedValue';
import { withOwner } from '#/phr/shared/shortName';
import { storage } from '#/platform/storage/fastStore';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { readOrKnown, ringing } from '../readReminders';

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
  const names = await findWhenFree(async () => {
    const { data } = await readOrKnown();
    const ring = ringing(data, phrId);
    // An alarm that is set later is for nothing of before.
    if (data && ring.length === 0) keep(phrId);
    return medicineNames(ring) || undefined;
  });
  // An earlier word may have waited until the member is free.
  if (!names || unread()[phrId] !== advice) return;
  showAlarm({
    kind: 'pregnancy',
    id: phrId,
    isSilent: true,
    // An hour would be taken for that of a dose.
    say: () => ({ text: withOwner(names, phrId), body: t(advice), hour: '' }),
    onPress: () => navigate('QVPhrDrugs', { phrId }),
    onClose: () => keep(phrId),
  });
}
