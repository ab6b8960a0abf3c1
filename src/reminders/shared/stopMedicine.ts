import { fromHere } from '#/consultation/shared/whenFree';
import { medicineNames } from '#/core/medicine/medicineName';
import { rememberScreen } from '#/core/navigation';
import type { PhrId, PhrPerson, PhrRecord } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { ApiResponse } from '#/core/service/serviceClient';
import { listed } from '#/core/text/listed';
import { type TextKey, t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { readPerson } from '#/phr/shared/changePerson';
import { isListed, type NewRecord, recordLists, rowIdOf, rowsOf, titleOf } from '#/phr/shared/recordLists';
import { withOwner } from '#/phr/shared/shortName';
import { askToGoOn, askWhich } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';
import { deleteReminder, readOrKnown, ringing, ringingFor } from '../readReminders';
import { findBrand, withSubstance } from './findBrand';
import {
  allergenOf,
  isAlike,
  isAllergyTo,
  isPastCourse,
  isSameMedicine,
  lastDayIn,
  type Medicine,
  recordedMedicine,
  remindedMedicine,
} from './sameMedicine';

// Who stops a medicine finds it in two places: it would go on ringing, or doctors would go on reading of it.

/** What the member reads of a change that they have made. A question that it brings stands below, in the same alert. */
export type Said = { title: string; body: string };

/**
 * What the record says of a medicine that is taken now. An earlier course stays there with its last day, unless it is the
 * one that goes on after its `lastDay`.
 */
export const recordedNow = (person: PhrPerson, medicine: Medicine, lastDay?: string): PhrRecord[] =>
  (rowsOf(person, 'drug') ?? []).filter(
    (one) =>
      isSameMedicine(recordedMedicine(one), medicine) &&
      (!isPastCourse(one.drug_name) || lastDayIn(one.drug_name) === lastDay),
  );

/** Whether a row says all that is told of a medicine: without a note, that it is taken. */
export const saysAll = (row: PhrRecord, { replaces, ...told }: NewRecord): boolean =>
  isListed([row], 'drug', told) && (!told.note || row.note === told.note);

/**
 * What a medicine that is told now may have taken the place of: the same with another dose, or in another strength. A row can't be
 * changed, so each step of a dose that is lessened would stand there as one of today.
 */
export function formersOf(rows: PhrRecord[] = [], told: NewRecord): PhrRecord[] {
  const medicine = { id: told.id, names: [told.title] };
  const goes = told.replaces && rowIdOf(told.replaces, 'drug');
  return rows.filter((row) => {
    const one = recordedMedicine(row);
    // An earlier course of the same says of which days it is, and stays.
    const isOtherCourse = row.drug_name?.includes(' · ') && isSameMedicine(one, medicine);
    const isSettled = isOtherCourse || (goes && isSameId(rowIdOf(row, 'drug'), goes)) || saysAll(row, told);
    return isAlike(one, medicine) && !one.names.some(isPastCourse) && !isSettled;
  });
}

/** Which row of the record it takes the place of, if any. Nothing without an answer. */
export async function askWhichGoes(
  rows: PhrRecord[] | undefined,
  told: NewRecord,
): Promise<PhrRecord | false | undefined> {
  const formers = formersOf(rows, told);
  if (formers.length === 0) return false;
  const dosed = (title: string, note?: string | null) => [title, note].filter(Boolean).join('\n');
  return askWhich<PhrRecord | false>(
    t('isItInsteadOfRecorded'),
    [
      ...formers.map((row): [string, PhrRecord] => [
        t('insteadOf', dosed(titleOf(row, 'drug'), row.note)),
        row,
      ]),
      [t('isTakenBeside'), false],
    ],
    dosed(told.title, told.note),
  );
}

/** The row, if it is no longer taken. Nothing without an answer. */
export const askWhetherGone = (row: PhrRecord): Promise<PhrRecord | false | undefined> =>
  askWhich<PhrRecord | false>(
    t('deleteRecordToo', titleOf(row, 'drug')),
    [
      [t('deleteFromRecord'), row],
      [t('keepInRecord'), false],
    ],
    [row.note, t('doctorsReadRecord')].filter(Boolean).join('\n\n'),
  );

/**
 * For whoever has deleted a medicine from a person's record. What still stands there goes on ringing. Answers whether there is
 * an alarm: then this says what was `said`, too.
 */
export async function offerToDeleteAlarm(
  phrId: PhrId | undefined,
  medicine: Medicine,
  onceHere = fromHere(),
  said?: Said,
): Promise<boolean> {
  const alarms = await alarmsLeft(phrId, medicine);
  if (alarms.length > 0) onceHere(() => askAboutAlarms(phrId, alarms, said));
  return alarms.length > 0;
}

/** Whether a medicine is to be noted also where the person's record names an allergy to it. */
export async function isMeantDespiteAllergy(
  person: PhrPerson = {},
  { id, title }: NewRecord,
  goOn: string,
): Promise<boolean | undefined> {
  const allergies = (rowsOf(person, 'allergy') ?? []).map((row) => titleOf(row, 'allergy'));
  const known = { id, names: [title] };
  const medicine = allergies.length > 0 ? await withSubstance(known) : known;
  const allergy = allergies.find((one) => isAllergyTo(one, medicine));
  return !allergy || askToGoOn(t('allergyIsRecorded', allergy), t('askBeforeTakingAgain'), goOn);
}

/** For whoever has told of allergies. Answers whether what they name still rings: then this says what was `said`, too. */
export async function offerToDeleteAllergic(
  phrId: PhrId | undefined,
  told: NewRecord[],
  said?: Said,
  onceHere = fromHere(),
): Promise<boolean> {
  if (told.length === 0) return false;
  const { data } = await readOrKnown();
  const all = await Promise.all(
    ringing(data, phrId).map(async (alarm) => ({
      alarm,
      medicine: await withSubstance(remindedMedicine(alarm)),
    })),
  );
  const allergies = await Promise.all(
    (all.length > 0 ? told : []).map(async ({ title }) => {
      const { names = [] } = (await findBrand(allergenOf(title))) ?? {};
      const isTo = ({ medicine }: { medicine: Medicine }) =>
        [title, ...names].some((name) => isAllergyTo(name, medicine));
      return { title, isTo };
    }),
  );
  const alarms = all.filter((one) => allergies.some(({ isTo }) => isTo(one))).map(({ alarm }) => alarm);
  const titles = allergies.flatMap(({ title, isTo }) => (all.some(isTo) ? title : []));
  const why = { title: t('allergyIsRecorded', listed(titles)), body: '' };
  if (alarms.length > 0) onceHere(() => askAboutAlarms(phrId, alarms, said ?? why));
  return alarms.length > 0;
}

/**
 * For whoever tells a doctor that medicines are no longer taken: those whose alarm they keep, since they are taken after
 * all. Nothing without an answer.
 */
export async function keptByAlarm(
  phrId: PhrId | undefined,
  denied: NewRecord[],
): Promise<NewRecord[] | undefined> {
  const isHere = rememberScreen();
  const alarms = await alarmsLeft(phrId, { names: denied.map(({ title }) => title) });
  if (alarms.length === 0) return [];
  const isTaken = isHere() ? await askAboutAlarms(phrId, alarms) : undefined;
  const rings = ({ id, title }: NewRecord) => ringingFor({ id, names: [title] }, alarms, phrId).length > 0;
  return isTaken === undefined ? undefined : denied.filter((one) => isTaken && rings(one));
}

/** What rings for a medicine that the record doesn't know. */
async function alarmsLeft(phrId: PhrId | undefined, medicine: Medicine): Promise<DrugReminder[]> {
  // The alarm is that of today's.
  if (medicine.names.some(isPastCourse)) return [];
  const [{ data = [] }, { data: person = {} }] = await Promise.all([readOrKnown(), readPerson(phrId)]);
  return ringingFor(medicine, data, phrId).filter(
    (one) => recordedNow(person, remindedMedicine(one)).length === 0,
  );
}

function askAboutAlarms(
  phrId: PhrId | undefined,
  alarms: DrugReminder[],
  said?: Said,
): Promise<boolean | undefined> {
  const names = withOwner(medicineNames(alarms), phrId);
  const ids = alarms.map((one) => one.qvo_drug_reminder_id);
  const question = { title: t('deleteAlarmToo', names), body: t('alarmGoesOn') };
  return askToDelete(below(said, question), ['deleteAlarm', 'keepAlarm'], names, async (onRefusal) => {
    const isGone = await removeAll(ids, deleteReminder, onRefusal);
    const [first] = alarms;
    if (isGone && first) offerToDeleteRecord(phrId, remindedMedicine(first), []);
    return isGone;
  });
}

const below = (said: Said | undefined, { title, body }: Said): Said =>
  said ? { title: said.title, body: [said.body, title, body].filter(Boolean).join('\n\n') } : { title, body };

/**
 * Many silence an alarm and take its medicine on. A second tap on the "yes" before rather meets the last answer. What goes
 * is out of sight here, so that it is said. Answers whether it is still taken.
 */
async function askToDelete(
  { title, body }: Said,
  [drop, keep]: [TextKey, TextKey],
  names: string,
  remove: (onRefusal: () => void) => Promise<boolean>,
): Promise<boolean | undefined> {
  const answers: [string, boolean][] = [
    [t(drop), false],
    [t(keep), true],
  ];
  const isTaken = await askWhich(title, answers, body);
  // What couldn't be deleted is asked about again: nothing else would lead back to it.
  const askAgain = () => askToDelete({ title, body }, [drop, keep], names, remove);
  if (isTaken === false && (await remove(askAgain))) showToast(t('deletedThis', names));
  return isTaken;
}

/**
 * For whoever has ended an alarm: what one of the `left` alarms rings for stays in the record. Or for whoever has said
 * elsewhere that a medicine is no longer taken: its own alarm may ring on then.
 */
export async function offerToDeleteRecord(
  phrId: PhrId | undefined,
  medicine: Medicine,
  left?: DrugReminder[],
  said?: Said,
  onceHere = fromHere(),
  settle?: () => void,
): Promise<void> {
  const { code, data = {} } = await readPerson(phrId);
  // A course that ends today says so, and is past by itself tomorrow.
  const records = recordedNow(data, medicine).filter(
    (one) =>
      lastDayIn(one.drug_name) !== isoDay() &&
      ringingFor(recordedMedicine(one), left ?? [], phrId).length === 0,
  );
  if (records.length === 0) {
    if (code === 200) settle?.();
    if (said) onceHere(() => QVAlert.show(said));
    else if (!left) await offerToDeleteAlarm(phrId, medicine, onceHere);
    return;
  }
  const names = withOwner(
    medicineNames(records.map((one) => ({ ...one, name: titleOf(one, 'drug') }))),
    phrId,
  );
  const question = { title: t('deleteRecordToo', names), body: t('doctorsReadRecord') };
  const remove = async (onRefusal: () => void) => {
    const ids = records.map((one) => rowIdOf(one, 'drug'));
    const isGone = await removeAll(ids, recordLists.drug.remove, onRefusal);
    if (isGone && !left) offerToDeleteAlarm(phrId, medicine);
    return isGone;
  };
  onceHere(async () => {
    const isTaken = await askToDelete(
      below(said, question),
      ['deleteFromRecord', 'keepInRecord'],
      names,
      remove,
    );
    // Who has put it away is asked again.
    if (isTaken !== undefined) settle?.();
  });
}

/** Answers whether all went. A refusal is shown. */
export async function removeAll<Id>(
  ids: Id[],
  remove: (row: { id: Id }) => Promise<ApiResponse>,
  /** Comes once that was read. */
  onRefusal?: () => void,
): Promise<boolean> {
  for (const id of ids) {
    const response = await remove({ id });
    if (response.code === 204) continue;
    showAllResponseMessage(response, { onClose: onRefusal });
    return false;
  }
  return true;
}
