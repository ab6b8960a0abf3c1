import { whenFree } from '#/consultation/shared/whenFree';
import { hasEnded } from '#/core/medicine/course';
import { medicineName } from '#/core/medicine/medicineName';
import { navigate } from '#/core/navigation';
import { rememberMember } from '#/core/session/rememberMember';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { isoDay, namedDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { otherName } from '#/phr/shared/shortName';
import { askWhich } from '#/ui/overlays/askFirst';
import { keepAnswer, knownEndOf, readAnswers } from '../answers';
import { readReminders } from '../readReminders';
import { remindedMedicine } from './sameMedicine';
import { offerToDeleteRecord, ringingFor } from './stopMedicine';

const DAYS_TO_ASK = 14;

/**
 * Prescriptions end, and many of their medicines are for life: whoever relies on an alarm takes no more once it is silent.
 * And what has ended may still stand in the record, for doctors to read. So the member is asked after the last day, until
 * they have answered.
 */
export async function askAboutEnded(): Promise<void> {
  const isSameMember = rememberMember();
  const { data: reminders = [] } = await readReminders();
  const answers = readAnswers('drugReminders');
  const ended = reminders.find(
    (one) =>
      hasEnded(one.end_date) &&
      isoDay(one.end_date) >= isoDay(today().subtract(DAYS_TO_ASK, 'day')) &&
      !answers[knownEndOf(one)] &&
      ringingFor(remindedMedicine(one), reminders, one.phr_id).length === 0,
  );
  if (!ended || !(await whenFree(isSameMember))) return;
  const name = doseText(otherName(ended.phr_id), medicineName(ended));
  const isTaken = await askWhich(
    t('alarmHasEnded', name, namedDay(ended.end_date)),
    [
      [t('isStillTaken'), true],
      [t('isNotTaken'), false],
    ],
    t('forLifeAskDoctor'),
  );
  if (isTaken) return navigate('QVDrugsAddEdit', { mode: 'edit', item: ended });
  if (isTaken === undefined) return;
  keepAnswer('drugReminders', knownEndOf(ended), { at: Date.now() });
  await offerToDeleteRecord(ended.phr_id, remindedMedicine(ended), reminders);
}
