import { findWhenFree } from '#/consultation/shared/whenFree';
import { medicineNames } from '#/core/medicine/medicineName';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import { type TextKey, t } from '#/core/text/translate';
import { withOwner } from '#/phr/shared/shortName';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { readOrKnown, ringing } from '../readReminders';

/**
 * Alarms know nothing of a pregnancy that begins or ends, and go on ringing for what may harm then. Which medicines stop,
 * only a doctor can say.
 */
export async function tellOfPregnancy(phrId: PhrId | undefined, advice: TextKey): Promise<void> {
  endAlarms('pregnancy', phrId);
  const names = await findWhenFree(async () => {
    const { data } = await readOrKnown();
    return medicineNames(ringing(data, phrId)) || undefined;
  });
  if (!names) return;
  showAlarm({
    kind: 'pregnancy',
    id: phrId,
    isSilent: true,
    // An hour would be taken for that of a dose.
    say: () => ({ text: withOwner(names, phrId), body: t(advice), hour: '' }),
    onPress: () => navigate('QVPhrDrugs', { phrId }),
  });
}
