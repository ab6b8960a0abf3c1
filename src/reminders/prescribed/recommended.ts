import { getConsultationInbox } from '#/core/endpoints';
import {
  type Course,
  courseOfPrescription,
  courseText,
  isSurelyOver,
  prescribedQuantity,
} from '#/core/medicine/course';
import { areApart } from '#/core/medicine/doses';
import { frequencyText, scheduleOf } from '#/core/medicine/frequency';
import type { Consultation, PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { doseText } from '#/core/text/doseText';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { formatDate } from '#/core/utils/dates';
import { plainNumbers } from '#/core/utils/numbers';
import { readAnswers } from '../answers';
import { withBrand } from '../shared/findBrand';
import { isAlike, isSameMedicine, type Medicine, remindedMedicine } from '../shared/sameMedicine';
import { fits, isTakenOtherwise, prescribedName, substanceOf, tellsChange } from './prescribedDrug';

/** A person's consultations in which a doctor has recommended something, the newest first. */
export const readRecommended = (phr_id?: PhrId) =>
  getConsultationInbox({
    expand: 'recommendationInfo',
    filter: { recommended: 1, phr_id },
    sort: '-consultation_id',
    'per-page': 20,
  });

type Prescription = { drug: PrescribedDrug; course: Course }[];

const entriesOf = (consultation: Consultation): Prescription =>
  (consultation.recommendationInfo?.fda_drugs?.tags ?? []).map((drug) => ({
    drug,
    course: courseOfPrescription(drug, consultation),
  }));

/** What each doctor who has prescribed a medicine has said of it, the newest first. */
function prescriptionsOf(medicine: Medicine, recommended: Consultation[]): Prescription[] {
  const isIts = ({ drug }: Prescription[number]) =>
    isSameMedicine(medicine, { names: [prescribedName(drug)] });
  return recommended.map((one) => entriesOf(one).filter(isIts)).filter((its) => its.length > 0);
}

/** What the last doctor to prescribe a medicine has said of it: there may be an entry for each step or eye. */
export const lastPrescribed = (medicine: Medicine, recommended: Consultation[]): Prescription =>
  prescriptionsOf(medicine, recommended)[0] ?? [];

/** The amounts of which nobody knows the one that goes on: those of several steps, or of a short course and of the time before. */
export async function amountsToChoose(reminder: DrugReminder): Promise<string[] | undefined> {
  const [medicine, { data = [] }] = await Promise.all([
    withBrand(remindedMedicine(reminder)),
    readRecommended(reminder.phr_id),
  ]);
  const drugs = prescriptionsOf(medicine, data)
    .slice(0, 2)
    .flatMap((its) => its.map(({ drug }) => drug))
    .filter(prescribedQuantity);
  const doseOf = (drug: PrescribedDrug) => `${prescribedQuantity(drug)} ${scheduleOf(drug.frequency)?.doses}`;
  const isOneOfSeveral = (drug: PrescribedDrug) =>
    drugs.some((one) => doseOf(one) !== doseOf(drug) && !areApart(one.frequency, drug.frequency));
  return drugs.some(isOneOfSeveral) ? drugs.map(prescribedQuantity) : undefined;
}

/** What a later doctor has prescribed in the place of this, until it is over: another dose, or another brand of its substance. */
export function prescribedAnew(
  entry: PrescribedDrug,
  prescribedAt: number | undefined,
  recommended: Consultation[],
): Prescription {
  const medicine = { names: [prescribedName(entry)] };
  const isOfIt = (drug: PrescribedDrug) =>
    !isTakenOtherwise(drug, entry) &&
    (isAlike({ names: [prescribedName(drug)] }, medicine) ||
      (substanceOf(entry) !== '' && substanceOf(drug) === substanceOf(entry)));
  for (const consultation of recommended) {
    const newer = entriesOf(consultation).filter(({ drug }) => isOfIt(drug));
    const isLater = Number(newer[0]?.course.prescribedAt) > Number(prescribedAt);
    if (isLater && !isSurelyOver(newer.map(({ course }) => course))) return newer;
  }
  return [];
}

/** Whether an alarm is for a medicine that is taken in another way than this one, as far as a prescription tells. */
export function ringsForOtherWay(
  reminder: DrugReminder & { brand?: string },
  drug: PrescribedDrug,
  recommended: Consultation[],
): boolean {
  const names = [...remindedMedicine(reminder).names, reminder.brand];
  const its = recommended
    .flatMap(({ recommendationInfo: info }) => info?.fda_drugs?.tags ?? [])
    .filter((one) => isSameMedicine({ names }, { names: [prescribedName(one)] }));
  const fitting = its.filter((one) => fits(reminder, one));
  const known = fitting.length > 0 ? fitting : its;
  return known.length > 0 && known.every((one) => isTakenOtherwise(one, drug));
}

/** How a doctor has said to take the medicine of a reminder. The servers keep only its hours and doses with it. */
export function adviceFor(
  reminder: DrugReminder,
  recommended: Consultation[],
  medicine = remindedMedicine(reminder),
): Pick<Course, 'food' | 'instructions' | 'prescribedAt'> {
  const same = lastPrescribed(medicine, recommended);
  // It may be prescribed for each eye, or for the evening in another way.
  const fitting = same.filter(({ drug }) => fits(reminder, drug));
  const [its = same[0], ...others] = fitting;
  // It may have been for the other ear.
  if (!its || isSurelyOver(same.map(({ course }) => course))) return {};
  const { frequency, food, instructions, prescribedAt, route } = its.course;
  // Else the old dose rings on, and whoever has read the new one believes that the alarm knows it.
  const setAt = readAnswers('drugReminders')[reminder.qvo_drug_reminder_id]?.at ?? 0;
  if (fitting.length === 0 && Number(prescribedAt) > setAt) {
    const said = same.map(({ course }) => courseText({ ...course, prescribedAt: undefined })).join('\n');
    return { instructions: t('prescribedSince', formatDate(prescribedAt, 'D MMMM YYYY'), said) };
  }
  // "Upon need" is no frequency that an alarm can have.
  const often = !scheduleOf(frequency) && frequencyText(frequency);
  // Where two are taken alike, nobody knows which of them an alarm is for.
  const isOneMeal = others.every(({ course }) => course.food === food);
  // "One tablet" is swallowed, unless something says otherwise.
  const way = route && route !== 'oral' && others.every(({ course }) => course.route === route) && t(route);
  const words = [...new Set([instructions, ...others.map(({ course }) => course.instructions)])];
  return {
    food: doseText(often, isOneMeal && food, way),
    instructions: isStillSo(reminder, its.drug) ? listed(words) : undefined,
    prescribedAt: fitting.length > 0 ? prescribedAt : undefined,
  };
}

/** Beside a dose that was changed since, a doctor's "14 units at night" would be read as the dose. */
function isStillSo(reminder: DrugReminder, drug: PrescribedDrug): boolean {
  const numbersIn = (text?: string | null) => plainNumbers(text).match(/[\d.]+/g) ?? [];
  const rings = (reminder.drugReminderTimes ?? []).flatMap(({ quantity }) => numbersIn(quantity));
  const isOther = (amount: string) => amount === String(drug.dosage) && !rings.includes(amount);
  // Of a course that changes, the amount itself says so.
  const isToldThere = reminder.drugReminderTimes?.some(({ quantity }) => tellsChange(quantity, drug));
  return !isToldThere && !numbersIn(drug.special_instructions).some(isOther);
}
