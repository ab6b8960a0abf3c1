import { findWhenFree, fromHere } from '#/consultation/shared/whenFree';
import { deleteDrugReminder } from '#/core/endpoints';
import { hasEnded } from '#/core/medicine/course';
import { medicineName } from '#/core/medicine/medicineName';
import { navigate } from '#/core/navigation';
import type { DrugReminder } from '#/core/records/reminders';
import { rememberMember } from '#/core/session/rememberMember';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { isoDay, namedDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { takerName } from '#/phr/shared/shortName';
import { storage } from '#/platform/storage/fastStore';
import { askWhich } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { knownEndOf, readAnswers } from '../answers';
import { readReminders } from '../readReminders';
import { remindedMedicine } from './sameMedicine';
import { offerToDeleteRecord, ringingFor } from './stopMedicine';

const DAYS_TO_ASK = 14;
/** The day on which the question was asked in vain. */
const PUT_AWAY = 'endPutAway';

/**
 * Prescriptions end, and many of their medicines are for life: whoever relies on an alarm takes no more once it is silent.
 * And what has ended may still stand in the record, for doctors to read. So the member is asked after the last day, once a
 * day until they have answered.
 */
export async function askAboutEnded(): Promise<void> {
  const isSameMember = rememberMember();
  const due = await findWhenFree(async () => {
    const { data: reminders = [] } = await readReminders();
    const ended = storage.getString(PUT_AWAY) === isoDay() ? undefined : reminders.find(isOpen);
    return ended && { ended, reminders };
  });
  if (!due) return;
  const { ended, reminders } = due;
  const name = doseText(takerName(ended.phr_id), medicineName(ended));
  const isTaken = await askWhich(
    t('alarmHasEnded', name, namedDay(ended.end_date)),
    [
      [t('isStillTaken'), true],
      [t('isNotTaken'), false],
    ],
    t('forLifeAskDoctor'),
  );
  if (!isSameMember()) return;
  if (isTaken === false) {
    // It rings no more, and would have the family's other phones ask the same, and extend it.
    const onceHere = fromHere();
    const response = await deleteDrugReminder({ id: ended.qvo_drug_reminder_id });
    if (response.code !== 204) return showAllResponseMessage(response);
    return offerToDeleteRecord(ended.phr_id, remindedMedicine(ended), reminders, undefined, onceHere);
  }
  // The form may be left as it is. Only a longer alarm settles it.
  storage.set(PUT_AWAY, isoDay());
  if (isTaken) navigate('QVDrugsAddEdit', { mode: 'edit', item: ended });
}

/** It ended lately, nobody has said why, and nothing else rings for its medicine. */
const isOpen = (one: DrugReminder, _: number, all: DrugReminder[]): boolean =>
  hasEnded(one.end_date) &&
  isoDay(one.end_date) >= isoDay(today().subtract(DAYS_TO_ASK, 'day')) &&
  !readAnswers('drugReminders')[knownEndOf(one)] &&
  ringingFor(remindedMedicine(one), all, one.phr_id).length === 0;
