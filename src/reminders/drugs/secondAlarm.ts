import dayjs from 'dayjs';

import { getAllDrugReminders } from '#/core/endpoints';
import { courseOfReminder, dosesText, sayCourse } from '#/core/medicine/course';
import { type Dose, dosesOf, type Schedule } from '#/core/medicine/doses';
import { medicineName, medicineNames } from '#/core/medicine/medicineName';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { readPerson } from '#/phr/shared/changePerson';
import { askToGoOn, askWhich } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { leftToRight } from '#/ui/text/leftToRight';
import { ringing } from '../readReminders';
import { findBrand, findSubstance } from '../shared/findBrand';
import {
  isAlike,
  isOfOneName,
  isSameMedicine,
  type Medicine,
  remindedMedicine,
  shareSubstance,
  substancesOf,
} from '../shared/sameMedicine';
import { isMeantDespiteAllergy } from '../shared/stopMedicine';
import { isSilent } from './alarmsOf';
import { minutesApart } from './doseRequests';
import { courseOf, type DrugEntry, entryOf, leastApart } from './drugEntry';

/**
 * Whether an alarm is to ring as it was entered. Beside another one of its medicine, both doses may be taken, and the person's
 * record may name it among the allergies, so the member is asked. `own` is the alarm as it was: nobody is asked about what has
 * rung with it until now. Of one that `isChosen` they have said so before. Answers with the alarm in whose place a new one
 * comes: that is to be changed.
 */
export async function isWanted(
  entry: DrugEntry,
  phrId?: PhrId,
  own?: DrugReminder,
  isChosen: (other: DrugReminder) => boolean = () => false,
  /** It comes in the place of `own`. What rang beside that one at its hour may have been a part of the same dose. */
  isInPlace = false,
): Promise<DrugReminder | boolean | undefined> {
  const former = own && !isSilent(own) ? own : undefined;
  const isRenamed = entry.name !== (own && entryOf(own).name);
  const lastDay = entry.end_date;
  const before = former && !isInPlace ? dosesToCome({ ...courseOfReminder(former), lastDay }) : [];
  const added = dosesToCome({ ...courseOf(entry, isoDay(), own), lastDay }).filter(
    ({ at }) => !before.some((one) => one.at.isSame(at)),
  );
  if (former && !isRenamed && added.length === 0) return true;
  const isNew = !former || isRenamed;
  const [reply, record] = await Promise.all([getAllDrugReminders(), isNew ? readPerson(phrId) : undefined]);
  // The next request may get through where this one did not.
  const failure = [reply, record].find((one) => one && one.code !== 200);
  if (failure) return void showAllResponseMessage(failure);
  /** A medicine may have an alarm for each of its hours. Another strength may have come in the place of one that was silent. */
  const isForOtherHours = (one: DrugReminder) => {
    const isOfIt = (isIts: typeof isSameMedicine) =>
      own !== undefined && isIts(remindedMedicine(own), remindedMedicine(one));
    const isKnown = former ? !isRenamed || isOfIt(isAlike) : !isRenamed && isOfIt(isSameMedicine);
    return isKnown && !meets(one, added, before);
  };
  const all = ringing(reply.data, phrId).filter(
    (one) =>
      one.qvo_drug_reminder_id !== own?.qvo_drug_reminder_id && !isChosen(one) && !isForOtherHours(one),
  );
  const isSafe = () =>
    isMeantDespiteAllergy(
      record?.data,
      { id: entry.drugId ?? undefined, title: entry.name },
      t(own ? 'save' : 'drugReminderAddNewReminderCTA'),
    );
  if (all.length === 0) return isSafe();
  // An alarm that was set from a prescription has the name in Latin letters.
  const brand = await findBrand(entry.name, isOfOneName);
  const medicine = { id: entry.drugId, names: [entry.name, ...(brand?.names ?? [])] };
  const named = all.filter((one) => isAlike(remindedMedicine(one), medicine));
  // A pharmacy may have given another brand of it.
  const same =
    named.length > 0 ? named : await withSubstanceOf(medicine, await substanceIds(entry.name, brand), all);
  // Without the list of medicines, what rings at that hour may be the same by another name.
  const isUnsure = same.length === 0 && brand === null && !own;
  const known = isUnsure ? all.filter((one) => meets(one, added, before)) : same;
  if (known.length > 0) {
    const title = named.length === 0 ? 'sameSubstance' : own ? 'hasOtherAlarm' : 'medicineHasReminder';
    const question = isUnsure ? t('mayHaveReminder', entry.name) : t(title, medicineNames(known));
    const answer = await (own ? wantsBoth(question, known) : askWhichGoes(question, known));
    // What rings beside that one may meet the new doses, too.
    if (typeof answer === 'object') return (await isWanted(entry, phrId, answer, isChosen, true)) && answer;
    if (!answer) return answer;
  }
  return isSafe();
}

/** Two alarms that are not for every day may meet only after two weeks, and one by the month rings within five. */
const WEEKS_AHEAD = 5;

/** From this morning on. Where the servers alone know its days, it may ring on any. */
const dosesToCome = (course: Schedule<{ time?: string }>): Dose[] =>
  dosesOf(
    { ...course, frequency: course.nextDay ? course.frequency : 'daily' },
    dayjs().startOf('day'),
    dayjs().add(WEEKS_AHEAD, 'week'),
  );

/** In minutes. Of a medicine that is taken four times a day, each of its hours may have an alarm. */
const NEAR = leastApart(4);

/** Whatever their days are: the servers name none of an alarm that has ended. */
export const shareHour = (one: DrugReminder, other: DrugReminder): boolean =>
  (one.drugReminderTimes ?? []).some((dose) =>
    other.drugReminderTimes?.some((its) => minutesApart(dose, its) < NEAR),
  );

/** Whether doses that are `added` lie close to those of another alarm, where there was none `before`. */
function meets(other: DrugReminder, added: Dose[], before: Dose[]): boolean {
  const isNear = (one: Dose) => (its: Dose) => Math.abs(one.at.diff(its.at, 'minutes')) < NEAR;
  return dosesToCome(courseOfReminder(other)).some(
    (one) => added.some(isNear(one)) && !before.some(isNear(one)),
  );
}

/** By the servers' list, which knows a substance in either language, and by the names, since that may not answer. */
async function withSubstanceOf(medicine: Medicine, ids: string[], reminders: DrugReminder[]) {
  const listed = ids.length > 0 ? reminders.map(medicineName) : [];
  const others = await Promise.all(listed.map(async (name) => substanceIds(name, await findBrand(name))));
  return reminders.filter(
    (one, place) =>
      shareSubstance(remindedMedicine(one), medicine) || others[place]?.some((id) => ids.includes(id)),
  );
}

async function substanceIds(name: string, brand?: Awaited<ReturnType<typeof findBrand>>) {
  const found = brand?.drug
    ? [brand.drug]
    : await Promise.all(substancesOf({ names: [name] }).map(findSubstance));
  return found.flatMap((one) => (one ? String(one.id) : []));
}

const saidOf = (reminder: DrugReminder): string[] => {
  const course = courseOfReminder(reminder);
  return [dosesText(course), sayCourse(course).end].filter(Boolean);
};

const wantsBoth = (title: string, known: DrugReminder[]) =>
  askToGoOn(title, [...known.flatMap(saidOf), '', t('bothRingAfterChange')].join('\n'), t('save'));

export const insteadOf = (one: DrugReminder): [string, DrugReminder] => [
  t('insteadOf', [leftToRight(medicineName(one)), ...saidOf(one)].join('\n')),
  one,
];

/** Of a dose that is lessened week by week, each step would ring from the first day on. */
const askWhichGoes = (title: string, known: DrugReminder[]) =>
  askWhich<DrugReminder | boolean>(
    title,
    [[t('back'), false], ...known.map(insteadOf), [t('isTakenBeside'), true]],
    `${t('bothWouldRing')}\n\n${t('isItInsteadOfOld')}`,
  );
