import { getAllDrugReminders } from '#/core/endpoints';
import {
  courseOfPrescription,
  courseOfReminder,
  courseText,
  dosesNote,
  hasEnded,
  isSurelyOver,
  sayCourse,
} from '#/core/medicine/course';
import { frequencyText, isForNeed } from '#/core/medicine/frequency';
import { medicineName } from '#/core/medicine/medicineName';
import type { Consultation, PrescribedDrug } from '#/core/records/consultations';
import type { PhrId, PhrPerson, PhrRecord } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { ApiResponse } from '#/core/service/serviceClient';
import { hasArabic } from '#/core/text/asWritten';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { visibleText } from '#/core/text/visibleText';
import { formatDate } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { isListed, type NewRecord, type RecordList, rowsOf } from '#/phr/shared/recordLists';
import { isRTL } from '#/platform/language';
import { isEndOpen } from '../answers';
import { isOfSame, isOfSubstance, prescribedName } from '../prescribed/prescribedDrug';
import { readRecommended } from '../prescribed/recommended';
import { withBrand } from './findBrand';
import { foundByDoctors } from './foundByDoctors';
import { dayIn, isSameMedicine, type Medicine, recordedMedicine, remindedMedicine } from './sameMedicine';

/** `end` says until when, or what else is known of it. */
type Taken = NewRecord &
  Medicine & {
    end: string;
    /** Its alarm rings no more. */
    isSilent?: boolean;
    /** Its prescription has an entry for each step or part of the day. */
    hasSteps?: boolean;
  };

/** The last day of an alarm may be that of a step, and what a doctor has prescribed goes on after it. */
const isToldBetterBy = (alarm: Taken, prescribed: Taken): boolean =>
  Boolean(alarm.isSilent || (alarm.end && prescribed.hasSteps)) && isSameMedicine(alarm, prescribed);

/** It stays on record after its end, where doctors would take it for one of today. By its id it would be shown without. */
const inRecord = ({ id, title, end }: Taken): NewRecord =>
  end ? { title: doseText(title, end) } : { id, title };

/** By the day behind both names, since another phone may have recorded it in the other language. */
const isSameEnd = (one: string, other: string): boolean => dayIn(one) === dayIn(other);

/** Lines of the app begin with an hour. Those of the member may say more than a dose: "on an empty stomach". */
const OF_APP = /^\d+:\d+ /;

/** Whether the app has noted other doses. In the other language the same ones have other words. */
const isOtherDose = (recorded: string, note: string): boolean =>
  [recorded, note].every((text) => OF_APP.test(text) && hasArabic(text) === isRTL()) &&
  !recorded.startsWith(note);

/** Whether the app has noted a dose there. */
export const tellsDose = (note?: string | null): boolean =>
  Boolean(note?.split('\n').some((line) => OF_APP.test(line)));

/** Whether somebody has written beside a medicine, and the app has noted no dose there. */
export const isOwnNote = (note?: string | null): note is string => Boolean(note?.trim()) && !tellsDose(note);

/** The doses as they are now, with what the member has written beside the old ones. */
export function withOwnWords(doses: string, recorded?: string | null): string {
  const own = (recorded ?? '')
    .split('\n')
    .filter((line) => !OF_APP.test(line))
    .join('\n');
  return [doses, !own || own.startsWith(t('formerly', '')) ? own : t('formerly', own)]
    .filter(Boolean)
    .join('\n');
}

/** What can't be read would reach a doctor as "none". Beyond a second try it keeps nobody from him. */
const readTwice = async <Data>(read: () => Promise<ApiResponse<Data>>): Promise<ApiResponse<Data>> => {
  const first = await read();
  return first.code === 200 && !first.readAt ? first : read();
};

/** A person as they are read, with `takesNow` and what doctors have `found`. */
export async function withMedicinesNow(
  phrId: PhrId | undefined,
  reading: Promise<ApiResponse<PhrPerson>>,
): Promise<ApiResponse<PhrPerson>> {
  const [reply, reminded, { data: advised = [] }] = await Promise.all([
    reading,
    remindedOf(phrId),
    readTwice(() => readRecommended(phrId)),
  ]);
  if (reply.code !== 200 || !reply.data) return reply;
  const prescribed = advised.flatMap(prescribedIn);
  const alarms = prescribed.length > 0 ? await Promise.all(reminded.map(withBrand)) : reminded;
  const found = [
    ...alarms.filter((alarm) => !prescribed.some((one) => isToldBetterBy(alarm, one))),
    ...prescribed,
  ];
  // That an earlier course is on record says nothing of this one.
  const isNow = (row: PhrRecord) => {
    const name = row.drug_name ?? '';
    const isOfCourse = (one: Taken) =>
      isSameMedicine(one, recordedMedicine(row)) && isSameEnd(inRecord(one).title, name);
    return !name.includes(' · ') || found.some(isOfCourse);
  };
  const recorded = (rowsOf(reply.data, 'drug') ?? []).filter(isNow);
  const takesNow = found
    // It can be prescribed twice, and have a reminder too.
    .filter((one, place, all) => !all.slice(0, place).some((other) => isSameMedicine(one, other)))
    .flatMap((one) => {
      const note = one.note?.trim() || undefined;
      const rows = recorded.filter((row) => isSameMedicine(one, recordedMedicine(row)));
      const [replaces] = rows;
      if (!replaces) return { ...inRecord(one), note };
      // Whoever has changed its alarm may never have answered whether the record follows. A doctor who prescribes another dose
      // takes the place of the one before.
      const isFormer = (words: PhrRecord['note']) =>
        found.some((other) => other !== one && other.note === words && isSameMedicine(other, one));
      const isOld =
        note &&
        rows.every((row) => row.note !== note && (isOtherDose(row.note ?? '', note) || isFormer(row.note)));
      return isOld ? { ...inRecord(one), note: withOwnWords(note, replaces.note), replaces } : [];
    });
  return { ...reply, data: { ...reply.data, takesNow, found: foundByDoctors(advised, reply.data) } };
}

/** What the app knows of, and the record lacks: it is put before the patient, whatever was answered long ago. */
export function unlisted(person: PhrPerson, list: RecordList): NewRecord[] {
  const known: { [List in RecordList]?: NewRecord[] } = { ...person.found, drug: person.takesNow };
  return (known[list] ?? []).filter((one) => !isListed(rowsOf(person, list), list, one));
}

const lastDayOf = ({ end_date }: DrugReminder) => end_date || 'for life';

/** Of several alarms of one medicine, the one that rings longest says until when it is taken. */
export const longestFirst = (alarms: DrugReminder[]) =>
  [...alarms].sort((one, other) => lastDayOf(other).localeCompare(lastDayOf(one)));

const takenBy = (reminder: DrugReminder): Taken => ({
  ...remindedMedicine(reminder),
  id: reminder.drug_commercial_id ?? undefined,
  title: medicineName(reminder),
  // Its medicine may be taken on without one.
  end: hasEnded(reminder.end_date) ? '' : sayCourse(courseOfReminder(reminder)).end,
  isSilent: hasEnded(reminder.end_date),
});

export const recordOf = (reminder: DrugReminder): NewRecord => inRecord(takenBy(reminder));

/** What rings, and what rang until lately, where nobody has said that it is over. */
async function remindedOf(phrId?: PhrId): Promise<Taken[]> {
  const { data = [] } = await readTwice(getAllDrugReminders);
  const all = data.filter(
    (one) => isSameId(one.phr_id, phrId) && (!hasEnded(one.end_date) || isEndOpen(one)),
  );
  return longestFirst(all).map((one) => {
    const isTakenToo = (other: DrugReminder) =>
      (!hasEnded(other.end_date) || lastDayOf(other) === lastDayOf(one)) &&
      isSameMedicine(remindedMedicine(other), remindedMedicine(one));
    return { ...takenBy(one), note: dosesNote(all.filter(isTakenToo)) };
  });
}

/** What a doctor has prescribed there, and may still be taken. */
export function goingOn({ recommendationInfo, ...consultation }: Consultation): PrescribedDrug[] {
  const drugs = recommendationInfo?.fda_drugs?.tags ?? [];
  return drugs.filter((drug) => {
    const its = drugs.filter((one) => isOfSubstance(one, drug));
    return !isSurelyOver(its.map((one) => courseOfPrescription(one, consultation)));
  });
}

const prescribedIn = (consultation: Consultation): Taken[] =>
  goingOn(consultation).map((drug, _, drugs) => {
    const title = prescribedName(drug);
    const courses = drugs
      .filter((one) => isOfSame(one, drug))
      .map((one) => courseOfPrescription(one, consultation));
    const [{ prescribedAt } = {}] = courses;
    // Of several doses, each has its own days: only the doctor knows which of them follow each other.
    const hasOne = courses.length === 1;
    const end = hasOne
      ? doseText(
          isForNeed(drug.frequency) && frequencyText(drug.frequency),
          ...courses.map((one) => sayCourse(one).end),
        )
      : doseText(t('asDirected'), Boolean(prescribedAt) && formatDate(prescribedAt, 'D MMMM YYYY'));
    const lines = courses.map((one) =>
      courseText({ ...one, prescribedAt: undefined, duration: hasOne ? undefined : one.duration }),
    );
    return { title, names: [title], end, note: visibleText(lines.join('\n')), hasSteps: !hasOne };
  });
