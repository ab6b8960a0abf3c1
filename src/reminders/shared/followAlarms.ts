import { fromHere } from '#/consultation/shared/whenFree';
import { getAllDrugReminders } from '#/core/endpoints';
import { courseOfReminder, dosesNote, dosesText } from '#/core/medicine/course';
import { medicineName, medicineNames } from '#/core/medicine/medicineName';
import { navigate } from '#/core/navigation';
import type { PhrId, PhrRecord } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { addTold, readPerson, replaceRecord } from '#/phr/shared/changePerson';
import { type NewRecord, namedIn, titleOf } from '#/phr/shared/recordLists';
import { withOwner } from '#/phr/shared/shortName';
import { askFirst, askWhich } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';
import { isSilent } from '../drugs/alarmsOf';
import { readOrKnown, ringingFor } from '../readReminders';
import { isOwnNote, longestFirst, recordOf, tellsDose, withOwnWords } from './medicinesNow';
import { isSameMedicine, lastDayIn, type Medicine, recordedMedicine, remindedMedicine } from './sameMedicine';
import { offerToDeleteAlarm, offerToDeleteRecord, recordedNow, type Said } from './stopMedicine';

/**
 * What an alarm that was edited rang for until then, and until when. `settle` notes that its end has nothing more to ask. The
 * change may have been recorded before the alarm got it.
 */
type Before = { medicine: Medicine; lastDay?: string; settle?: () => void; isRecorded?: boolean };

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
  before: Before = { medicine },
): Promise<void> {
  const { code, data: all = [] } = await getAllDrugReminders();
  if (code !== 200) return void (said && onceHere(() => QVAlert.show(said)));
  const left = all.filter((one) => !isSilent(one));
  const others = ringingFor(before.medicine, left, phrId);
  const alarms = others.length > 0 ? others : ringingFor(medicine, left, phrId);
  const { data = {} } = await readPerson(phrId);
  // A stronger tablet or another brand stands there in place of the old one.
  const isReplaced = others.length === 0 && recordedNow(data, medicine).length === 0;
  if (alarms.length === 0 || (others.length === 0 && !isReplaced))
    return offerToDeleteRecord(phrId, before.medicine, left, said, onceHere, before.settle);
  before.settle?.();

  const doses = alarms.map((one) => dosesText(courseOfReminder(one))).join('\n');
  const noted = dosesNote(alarms);
  const { title, body } = said ?? {
    title: t('alarmRemains', withOwner(medicineNames(alarms), phrId)),
    body: doses,
  };
  const [old] = recordedNow(data, before.medicine, before.lastDay);
  const [longest] = longestFirst(alarms);
  const recordedEnd = lastDayIn(old?.drug_name);
  const isOtherEnd = recordedEnd && recordedEnd !== longest?.end_date?.slice(0, 10);
  // Behind them the member's own words may stand, but no further dose, such as one that is taken no longer.
  const isOtherDose = !old?.note?.startsWith(noted) || tellsDose(old.note.slice(noted.length));
  if (!old || !longest || before.isRecorded || !(isReplaced || isOtherEnd || isOtherDose))
    return void onceHere(() => QVAlert.show({ title, body }));
  const note = isOtherDose ? withOwnWords(noted, old.note) : old.note;
  const [name, oldEnd] = titleOf(old, 'drug').split(' · ');
  const wrong = [isReplaced && name, isOtherEnd && oldEnd, isOtherDose && old.note]
    .filter(Boolean)
    .join('\n');
  const outdated = wrong ? t('recordStillSays', wrong) : t('recordLacksDose');
  // Below "added", a "yes" would answer nothing that a hurried reader has read.
  const question = { title, body: `${body}\n\n${outdated}`, yes: t('updateRecord') };
  // It may stand there without its strength, and be taken in two at once. Each gets its own doses then.
  const beside = ringingFor(recordedMedicine(old), left, phrId)
    .filter((one) => !isSameMedicine(remindedMedicine(one), medicine))
    .map((one): [string, NewRecord] => {
      const note = dosesNote(ringingFor(remindedMedicine(one), left, phrId));
      return [medicineName(one), { ...recordOf(one), note }];
    });
  const drug = [...new Map(beside).values()];
  const change = async (now = note) => {
    const isNamedAnew = isReplaced || isOtherEnd || drug.length > 0;
    const named = isNamedAnew ? recordOf(longest) : namedIn(old, 'drug');
    const added = await addTold(phrId, { drug });
    const response =
      added.code === 200
        ? await replaceRecord(phrId, 'drug', old, { ...named, note: now ?? undefined })
        : added;
    if (response.code === 200) showToast(t('updatedSuccessfully'));
    else showAllResponseMessage(response, { onClose: ask });
  };
  // "40 mg in the morning" and a tablet at eight may be the same dose: only the member knows.
  const mayHold = isOtherDose && !isReplaced && !isOtherEnd && isOwnNote(old.note);
  const askWhetherHolds = async () => {
    const answers: [string, string][] = [
      [t('recordHolds'), `${noted}\n${old.note}`],
      [t('recordIsFormer'), withOwnWords(noted, old.note)],
    ];
    const chosen = await askWhich(title, answers, `${body}\n\n${t('doesRecordHold', wrong)}`);
    if (chosen) change(chosen);
  };
  const ask = () => void onceHere(() => (mayHold ? askWhetherHolds() : askFirst(question, () => change())));
  ask();
}

/**
 * For whoever has recorded a medicine in the place of its `former` dose or strength, for which the alarm would go on calling.
 * Answers whether it does: then this says what was `said`, too.
 */
export async function offerToChangeAlarm(
  phrId: PhrId,
  former: PhrRecord,
  told: NewRecord,
  said: Said,
  onceHere = fromHere(),
): Promise<boolean> {
  const { data } = await readOrKnown();
  const medicine = { id: told.id, names: [told.title] };
  const isOfIt = (one: DrugReminder) => isSameMedicine(remindedMedicine(one), medicine);
  const its = ringingFor(medicine, data, phrId);
  const others = ringingFor(recordedMedicine(former), data, phrId).filter((one) => !isOfIt(one));
  if (its.length > 0 && others.length > 0)
    return offerToDeleteAlarm(phrId, recordedMedicine(former), onceHere, said);
  // It was told by its alarm.
  const ringsAsTold = told.note && told.note === dosesNote(its);
  const alarms = ringsAsTold ? [] : [...its, ...others];
  const ask = async () => {
    const item = await askWhich<DrugReminder | undefined>(
      said.title,
      [
        ...alarms.map((one): [string, DrugReminder] => [
          t('changeItsAlarm', dosesText(courseOfReminder(one))),
          one,
        ]),
        [t('alarmIsRight'), undefined],
      ],
      `${said.body}\n\n${t('changeAlarmToo')}`,
    );
    if (!item) return;
    const amounts = item.drugReminderTimes?.map(({ quantity }) => quantity);
    // How long it is taken stands behind its name.
    const anew = isOfIt(item) ? {} : { medicine: told.title.split(' · ')[0], amounts };
    navigate('QVDrugsAddEdit', { mode: 'edit', item, isRecorded: true, ...anew });
  };
  if (alarms.length > 0) onceHere(ask);
  return alarms.length > 0;
}

/** For whoever has taken a medicine from the record: its alarm goes too, or rings for what was `told` in its place. */
export const followRemoval = (
  phrId: PhrId | undefined,
  row: PhrRecord,
  told?: NewRecord,
  onceHere = fromHere(),
): Promise<boolean> =>
  told && phrId
    ? offerToChangeAlarm(
        phrId,
        row,
        told,
        { title: withOwner(told.title, phrId), body: told.note ?? '' },
        onceHere,
      )
    : offerToDeleteAlarm(phrId, recordedMedicine(row), onceHere);
