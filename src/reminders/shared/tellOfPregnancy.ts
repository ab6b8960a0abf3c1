import { findWhenFree } from '#/consultation/shared/whenFree';
import { medicineNames } from '#/core/medicine/medicineName';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import { atLogout } from '#/core/session/atLogout';
import { type TextKey, t } from '#/core/text/translate';
import { withOwner } from '#/phr/shared/shortName';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { readOrKnown, ringing } from '../readReminders';

/** What was said last of each woman. An earlier word may still wait until the member is free. */
const lastAdvice = new Map<string, TextKey | undefined>();
atLogout(() => lastAdvice.clear());

/**
 * Alarms know nothing of a pregnancy that begins or ends, and go on ringing for what may harm then. Which medicines stop,
 * only a doctor can say. Without advice nothing is said: there was no pregnancy.
 */
export async function tellOfPregnancy(phrId: PhrId | undefined, advice?: TextKey): Promise<void> {
  lastAdvice.set(String(phrId), advice);
  endAlarms('pregnancy', phrId);
  if (!advice) return;
  const names = await findWhenFree(async () => {
    const { data } = await readOrKnown();
    return medicineNames(ringing(data, phrId)) || undefined;
  });
  if (!names || lastAdvice.get(String(phrId)) !== advice) return;
  showAlarm({
    kind: 'pregnancy',
    id: phrId,
    isSilent: true,
    // An hour would be taken for that of a dose.
    say: () => ({ text: withOwner(names, phrId), body: t(advice), hour: '' }),
    onPress: () => navigate('QVPhrDrugs', { phrId }),
  });
}
