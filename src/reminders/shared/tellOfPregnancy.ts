import { medicineNames } from '#/core/medicine/medicineName';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import { rememberMember } from '#/core/session/rememberMember';
import { type TextKey, t } from '#/core/text/translate';
import { withOwner } from '#/phr/shared/shortName';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { readOrKnown, ringing } from '../readReminders';

/**
 * Alarms know nothing of a pregnancy that begins or ends, and go on ringing for what may harm then. Which medicines stop,
 * only a doctor can say.
 */
export async function tellOfPregnancy(phrId: PhrId | undefined, advice: TextKey): Promise<void> {
  const isSameMember = rememberMember();
  endAlarms('pregnancy', phrId);
  const { data } = await readOrKnown();
  const alarms = ringing(data, phrId);
  if (alarms.length === 0 || !isSameMember()) return;
  showAlarm({
    kind: 'pregnancy',
    id: phrId,
    isSilent: true,
    // An hour would be taken for that of a dose.
    say: () => ({ text: withOwner(medicineNames(alarms), phrId), body: t(advice), hour: '' }),
    onPress: () => navigate('QVPhrDrugs', { phrId }),
  });
}
