import { getAllDrugReminders } from '#/core/endpoints';
import { courseOfReminder, dosesText } from '#/core/medicine/course';
import type { PhrId } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { changeNote, readPerson } from '#/phr/shared/changePerson';
import { rowsOf } from '#/phr/shared/recordLists';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { isSameMedicine, type Medicine, recordedMedicine } from '../shared/sameMedicine';
import { ringingFor } from '../shared/stopMedicine';

/**
 * Says that an alarm has another dose now. Doctors read the record instead, whose note may still tell the former one: then
 * the member is asked whether to put the new one there, with those of other days, which have alarms of their own.
 */
export async function sayNewDose(body: string, phrId: PhrId | undefined, medicine: Medicine) {
  const { data = {} } = await readPerson(phrId);
  const old = rowsOf(data, 'drug')?.find(
    (one) => one.note && isSameMedicine(recordedMedicine(one), medicine),
  );
  const title = t('successAlert');
  if (!old) return QVAlert.show({ title, body });
  askFirst({ title, body: `${body}\n\n${t('recordStillSays', old.note)}` }, async () => {
    const reminders = await getAllDrugReminders();
    if (reminders.code !== 200) return showAllResponseMessage(reminders);
    const alarms = ringingFor(medicine, reminders.data ?? [], phrId);
    const doses = alarms.map((one) => dosesText(courseOfReminder(one))).join('\n');
    const note = doses.replace(/[\u200E\u200F\u2066-\u2069]/g, '');
    const response = await changeNote(phrId, 'drug', old, note);
    if (response.code !== 200) showAllResponseMessage(response);
  });
}
