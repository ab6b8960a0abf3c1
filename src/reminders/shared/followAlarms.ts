import { fromHere } from '#/consultation/shared/whenFree';
import { getAllDrugReminders } from '#/core/endpoints';
import { courseOfReminder, dosesNote, dosesText, sayCourse } from '#/core/medicine/course';
import { medicineNames } from '#/core/medicine/medicineName';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { changeNote, readPerson } from '#/phr/shared/changePerson';
import { titleOf } from '#/phr/shared/recordLists';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { knownEndOf, readAnswers } from '../answers';
import { longestFirst } from './medicinesNow';
import { lastDayIn, type Medicine } from './sameMedicine';
import { offerToDeleteRecord, recordedNow, ringingFor, type Said } from './stopMedicine';

/**
 * Doctors read the record, and not the alarms. Whoever has changed what rings for a medicine is asked whether the record
 * follows: it loses a medicine without an alarm, and tells the doses of all that the medicine has, such as one for each
 * weekday. `said` is what the member reads of their change, or else those doses.
 */
export async function followAlarms(
  phrId: PhrId | undefined,
  medicine: Medicine,
  said?: Said,
  onceHere = fromHere(),
): Promise<void> {
  const { code, data: all = [] } = await getAllDrugReminders();
  if (code !== 200) return void (said && onceHere(() => QVAlert.show(said)));
  // One that the member stops today has today as its last day. So has a course whose last dose is still to come.
  const answers = readAnswers('drugReminders');
  const left = all.filter((one) => !answers[knownEndOf(one)]);
  const alarms = ringingFor(medicine, left, phrId);
  if (alarms.length === 0) return offerToDeleteRecord(phrId, medicine, left, said, onceHere);

  const doses = alarms.map((one) => dosesText(courseOfReminder(one))).join('\n');
  const noted = dosesNote(alarms);
  const { title, body } = said ?? { title: t('alarmRemains', medicineNames(alarms)), body: doses };
  const { data = {} } = await readPerson(phrId);
  const [old] = recordedNow(data, medicine);
  const [longest = {} as DrugReminder] = longestFirst(alarms);
  const recordedEnd = lastDayIn(old?.drug_name);
  const isOtherEnd = recordedEnd && recordedEnd !== longest.end_date?.slice(0, 10);
  const isOtherDose = !old?.note?.startsWith(noted);
  if (!old || !(isOtherEnd || isOtherDose)) return void onceHere(() => QVAlert.show({ title, body }));
  const note = isOtherDose
    ? [noted, formerly(old.note ?? '')].filter(Boolean).join('\n')
    : (old.note ?? undefined);
  const [name, oldEnd] = titleOf(old, 'drug').split(' · ');
  const newName = isOtherEnd ? doseText(name, sayCourse(courseOfReminder(longest)).end) : undefined;
  const wrong = [isOtherEnd && oldEnd, isOtherDose && old.note].filter(Boolean).join('\n');
  const outdated = wrong ? t('recordStillSays', wrong) : t('recordLacksDose');
  const question = { title, body: `${body}\n\n${outdated}` };
  const change = async () => {
    const response = await changeNote(phrId, 'drug', old, note, newName);
    if (response.code !== 200) showAllResponseMessage(response);
  };
  onceHere(() => askFirst(question, change));
}

/** Lines of the app begin with an hour. Those of the member may say more than a dose: "on an empty stomach". */
function formerly(note: string): string {
  const own = note
    .split('\n')
    .filter((line) => !/^\d+:\d+ /.test(line))
    .join('\n');
  return !own || own.startsWith(t('formerly', '')) ? own : t('formerly', own);
}
