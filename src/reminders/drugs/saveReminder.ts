import dayjs from 'dayjs';

import { fromHere } from '#/consultation/shared/whenFree';
import { trackEvent } from '#/core/analytics';
import { createDrugReminder, getDrugReminderData, getPhrData, updateDrugReminder } from '#/core/endpoints';
import { courseOfReminder, hasEnded } from '#/core/medicine/course';
import { dosesOf } from '#/core/medicine/doses';
import { medicineName } from '#/core/medicine/medicineName';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { getErrorMsg } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { personOf } from '#/core/session/family';
import { HOURS_TO_ASK_ABOUT_DOSE } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { isoDay, namedDay, timeOfDay } from '#/core/utils/dates';
import { mayReachChild } from '#/pregnancy/shared/isPregnant';
import { askToRing } from '#/ui/overlays/askToRing';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { leftToRight } from '#/ui/text/leftToRight';
import { alarmWasSet, endNotices, endOf, keepAnswer, knownEndOf } from '../answers';
import { type Alarm, asTheyStand, whenOf } from '../due';
import { keepReminder, readReminders, ringingFor, wasStopped, withFormerDay } from '../readReminders';
import { takenInItsPlace } from '../recordedLate';
import { alarmsGoByThisClock, clockMoved } from '../shared/alarmsClock';
import { followAlarms } from '../shared/followAlarms';
import { isOfOneName, isSameMedicine, partsOf, remindedMedicine } from '../shared/sameMedicine';
import { alarmsOf, moveAnswers, ringsAgain } from './alarmsOf';
import { changesOf, doseRequests, dosesByRow, sendInTurn } from './doseRequests';
import { type DrugEntry, versionOf } from './drugEntry';
import { sayAlarm } from './sayAlarm';
import { ringsNoMoreToday, soonAgain } from './soonAgain';

/** What the form holds, as the alarm that it becomes. */
export function reminderOf({ frequency, end_date, times }: DrugEntry, stored: DrugReminder): DrugReminder {
  const known = dosesByRow(times, stored.drugReminderTimes ?? []);
  const drugReminderTimes = times.map((row, place) => ({
    // The server alone knows the id of a new one.
    ...{ qvo_drug_reminder_time_id: -place, ...known.get(row) },
    ...{ time: row.time, quantity: row.quantity },
  }));
  return { ...stored, frequency, end_date, drugReminderTimes };
}

/**
 * Creates a reminder, says how that went, and which of a prescription are `left` to add, and tells whether it exists now.
 */
export async function addReminder(entry: DrugEntry, phr_id?: PhrId, left?: string[]): Promise<boolean> {
  const { name, drugId, frequency, end_date, times, lastDose } = entry;
  if (!phr_id) {
    QVAlert.show({ body: t('errorOccurred') });
    return false;
  }
  trackEvent('Drug Reminder Added');
  const onceHere = fromHere();
  const response = await createDrugReminder({
    ...{ phr_id, name, frequency, end_date, times },
    ...(drugId && { drug_commercial_id: Number(drugId) }),
  });
  // A dose that was put right after a lost answer: a second reminder would have the drug taken twice.
  if ('earlier' in response && response.earlier.name === name) return reminderEditor(response.earlier)(entry);
  if (response.code !== 200) {
    showAllResponseMessage(response);
    return false;
  }
  const id = response.data?.qvo_drug_reminder_id;
  alarmWasSet('drugReminders', id);
  if (lastDose) keepAnswer('drugReminders', endOf(id), lastDose);
  const [{ data = [] }, [forMother, forProgramme]] = await Promise.all([
    readReminders(),
    adviceOnMedicine(phr_id, left !== undefined),
  ]);
  // Whoever opens the app next in another country is told that it may ring by this clock. Those from home go on as before.
  if (!clockMoved() || !data.some((one) => one.qvo_drug_reminder_id !== id && !hasEnded(one.end_date)))
    alarmsGoByThisClock();
  const next = left?.length ? `\n\n${t('leftToAdd', left.map(leftToRight).join('\n'))}` : '';
  // That a silent phone has "everything saved" is said of the last one.
  const isSilent = !left?.length && !(await askToRing('medicinesAreSilent'));
  if (isSilent && !forMother) return true;
  // A weekly one falls on the day on which the server got it, which may be another by now.
  const added = data.find((one) => one.qvo_drug_reminder_id === id);
  const alarm = reminderOf(entry, { qvo_drug_reminder_id: 0, name, phr_id, ...added });
  const said = {
    title: t('phrSuccessAlert'),
    body:
      [sayAlarm(alarm, name), forMother, beginsLater(alarm), soonAgain(added), forProgramme]
        .filter(Boolean)
        .join('\n\n') + next,
  };
  const medicine = { id: drugId, names: [name] };
  if (isSilent) QVAlert.closed().then(() => onceHere(() => QVAlert.show(said)));
  else if (ringingFor(medicine, data, phr_id).length > 0)
    await followAlarms(phr_id, medicine, said, onceHere);
  else onceHere(() => QVAlert.show(said));
  return true;
}

/** An alarm knows nothing of a pregnancy, and the doctor of a health programme goes by the medicines that are named there. */
async function adviceOnMedicine(id?: PhrId, isPrescribed = false): Promise<(string | false)[]> {
  const { data = personOf(id) } = await getPhrData({ id, expand: 'phrPregnancy,twUser.twPatientCategories' });
  const isInProgramme = Boolean(data?.twUser?.twPatientCategories?.length);
  return [
    !isPrescribed && mayReachChild(data) && t('mayNotSuitMothers'),
    isInProgramme && t('tellProgrammeOfMedicine', t('profile_list_add_edit_info')),
  ];
}

/** Whoever sets an alarm after its hour would wait for it today, or leave tonight's dose out. */
function beginsLater(alarm: DrugReminder): string | false | undefined {
  const now = dayjs();
  if (alarm.frequency === 'daily') {
    const isOfLate = ({ at }: Alarm) => !at.isAfter(now) && now.diff(at, 'hours') < HOURS_TO_ASK_ABOUT_DOSE;
    return ringsNoMoreToday(asTheyStand(ofToday(alarm)).filter((one) => !one.answer && isOfLate(one)));
  }
  const [next] = dosesOf(courseOfReminder(alarm), now);
  return next && next.day !== isoDay() && t('nextDoseIsOn', namedDay(next.at));
}

/** Why the alarm that is edited couldn't be read. */
export const showUnread = (response: ApiResponse): void =>
  response.code === 404
    ? QVAlert.show({ title: t('alarmDeletedElsewhere') })
    : showAllResponseMessage(response);

/**
 * Returns the function that makes a reminder on the server what the form holds. It is read again first, so that a retry
 * sends only what still differs, and a form that stood open puts no old dose over that of another phone: then
 * `onChangedElsewhere` gets the reminder as it is now. False while there is something to try, and so not for a reminder
 * that is gone.
 */
export function reminderEditor(
  item: DrugReminder,
  onChangedElsewhere?: (now: DrugReminder) => void,
  isRecorded?: boolean,
): (entry: DrugEntry) => Promise<boolean> {
  const id = item.qvo_drug_reminder_id;
  /** Nothing while it is not known how far the last try came. */
  let known: DrugReminder | undefined = item;

  return async (entry) => {
    const onceHere = fromHere();
    const reading = await getDrugReminderData({ id });
    const stored = reading.code === 200 ? reading.data : undefined;
    if (!stored) {
      showUnread(reading);
      return reading.code === 404;
    }
    if (known && versionOf(known) !== versionOf(stored)) {
      QVAlert.show({ title: t('alarmChangedElsewhere'), body: t('enterChangeAgain', sayAlarm(stored)) });
      onChangedElsewhere?.(stored);
      return false;
    }
    known = undefined;

    // The form shows the name in one language. Unless it was changed, the reminder keeps its own, and its drug.
    const changes = changesOf(item, entry);
    const { isRenamed, isOtherPace, isOtherEnd } = changes;
    const brand = {
      name: entry.name,
      drug_commercial_id: Number(entry.drugId) || null,
      drugCommercial: null,
    };
    const changed = reminderOf(entry, { ...stored, ...(isRenamed && brand) });
    const { name, drug_commercial_id = null, phr_id, frequency, end_date = null } = changed;
    const requests = doseRequests(id, entry.times, stored.drugReminderTimes ?? []);
    if (isRenamed || isOtherPace || isOtherEnd)
      requests.push(() => updateDrugReminder({ id, name, drug_commercial_id, phr_id, frequency, end_date }));

    const { refusal, taken } = await sendInTurn(requests);
    if (refusal) {
      // Whoever gives up now would go by the old doses, of which one is another already.
      if (taken > 0) QVAlert.show({ title: t('alarmPartlySaved'), body: getErrorMsg(refusal) });
      else showAllResponseMessage(refusal);
      return false;
    }
    if (isOtherPace) changed.next_reminder = (await getDrugReminderData({ id })).data?.next_reminder;
    await followChange(item, changed, entry, changes, onceHere, isRecorded);
    return true;
  };
}

/** The answers on this phone follow an alarm that was changed, the member reads how it rings now, and the record is asked about. */
async function followChange(
  item: DrugReminder,
  changed: DrugReminder,
  entry: DrugEntry,
  { isOtherPace, isOtherEnd, isOtherDose, ringsOtherwise }: ReturnType<typeof changesOf>,
  onceHere: ReturnType<typeof fromHere>,
  isRecorded?: boolean,
): Promise<void> {
  const { qvo_drug_reminder_id: id, phr_id } = changed;
  const passed = moveAnswers(withFormerDay(item), changed, ringsOtherwise);
  keepReminder(changed);
  const medicine = remindedMedicine(changed);
  const isOtherMedicine = !isSameMedicine(remindedMedicine(item), medicine);
  // Else what rang for the old medicine would ask for the new one.
  if (isOtherMedicine || ringsAgain(changed).length > 0) endNotices('drugReminders', id);
  if (entry.lastDose || isOtherEnd || isOtherPace) keepAnswer('drugReminders', endOf(id), entry.lastDose);
  const isStopped = wasStopped(item, changed) && !entry.prescribed;
  const settle = () => isStopped && keepAnswer('drugReminders', knownEndOf(changed), { at: Date.now() });

  // Its last day is one with doses. And one that goes on rings from today, though its medicine may pause.
  const isOnToday = isOtherEnd && (entry.end_date === isoDay() || hasEnded(item.end_date));
  const next = isOnToday && ofToday(changed).find(({ at }) => at.isAfter(dayjs()));
  const stoodFor = {
    medicine: remindedMedicine(item),
    lastDay: item.end_date?.slice(0, 10),
    settle,
    isRecorded,
  };
  const [was = '', strength = ''] = [medicineName(item), entry.name].map((name) => partsOf(name).strength);
  const isOtherStrength =
    was && strength && was !== strength && isOfOneName(remindedMedicine(item), medicine);
  // One tablet of 500 for one of 250 is what a doctor may have meant, and a pharmacy not.
  const countsOn = !isOtherDose && entry.times.some(({ quantity }) => Number(quantity));
  const lines = [
    sayAlarm(changed, entry.name),
    isOtherStrength && countsOn && t('strengthHasChanged', was, strength),
    soonAgain(changed) ||
      (isOtherMedicine && takenInItsPlace(id, dayjs().endOf('day').valueOf())) ||
      (next && `${t('phrDrugs_drugs_reminder_title_drug_name')}: ${whenOf(next.at, dayjs())}`),
    !isOtherMedicine && !entry.prescribed && newDoseToday(item, changed),
    ringsNoMoreToday(passed),
    isOtherMedicine && t('ringsNoMore', leftToRight(medicineName(item))),
    ...(isOtherMedicine ? await adviceOnMedicine(phr_id) : []),
  ];
  const said = { title: t('successAlert'), body: lines.filter(Boolean).join('\n\n') };
  if (isOtherMedicine || isOtherDose || isOtherEnd)
    await followAlarms(phr_id, medicine, said, onceHere, stoodFor);
  else if (ringsOtherwise) onceHere(() => QVAlert.show(said));
}

/** Many change an alarm as soon as they hear of another dose, though it be one from tomorrow. */
function newDoseToday(before: DrugReminder, reminder: DrugReminder): string | undefined {
  const former = ofToday(before);
  const isNew = ({ key, amount }: Alarm) => former.some((one) => one.key === key && one.amount !== amount);
  const next = ofToday(reminder).find((one) => one.at.isAfter(dayjs()) && isNew(one));
  return next && t('newDoseIsToday', timeOfDay(next.at));
}

const ofToday = (reminder: DrugReminder): Alarm[] =>
  alarmsOf(reminder, dayjs()).filter(({ at }) => at.isSame(dayjs(), 'day'));
