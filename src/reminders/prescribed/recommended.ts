import { getConsultationInbox } from '#/core/endpoints';
import { mayTellAmount } from '#/core/medicine/byDay';
import {
  type Course,
  courseOfPrescription,
  courseText,
  isSurelyOver,
  prescribedQuantity,
} from '#/core/medicine/course';
import { isInItsPart } from '#/core/medicine/doses';
import { frequencyText, scheduleOf } from '#/core/medicine/frequency';
import { type Consultation, type PrescribedDrug, recommendedAt } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder, DrugReminderTime } from '#/core/records/reminders';
import { Constants } from '#/core/settings/constants';
import { orLastReading } from '#/core/store/lastReadings';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { formatDate } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { leftToRight } from '#/ui/text/leftToRight';
import { readAnswers } from '../answers';
import { ringing, ringingFor } from '../readReminders';
import { withBrand } from '../shared/findBrand';
import {
  isOfOneName,
  isSameMedicine,
  type Medicine,
  partsOf,
  remindedMedicine,
} from '../shared/sameMedicine';
import { fits, isOfSame, isOfSubstance, isTakenOtherwise, prescribedName } from './prescribedDrug';

/** A person's consultations in which a doctor has recommended something, the newest first. */
export const readRecommended = (phr_id?: PhrId) =>
  orLastReading(`advice ${phr_id}`, () =>
    getConsultationInbox({
      expand: 'recommendationInfo',
      filter: { recommended: 1, phr_id },
      sort: '-consultation_id',
      'per-page': 20,
    }),
  );

type Prescription = { drug: PrescribedDrug; course: Course }[];

const entriesOf = (consultation: Consultation): Prescription =>
  (consultation.recommendationInfo?.fda_drugs?.tags ?? []).map((drug) => ({
    drug,
    course: courseOfPrescription(drug, consultation),
  }));

/** What each doctor who has prescribed a medicine has said of it, the newest first. Many doses are changed by another strength. */
function prescriptionsOf(medicine: Medicine, recommended: Consultation[]): Prescription[] {
  const isIts = ({ drug }: Prescription[number]) => isOfOneName(medicine, { names: [prescribedName(drug)] });
  return recommended
    .map((one) => {
      const entries = entriesOf(one);
      const its = entries.filter(isIts);
      return entries.filter(({ drug }) => its.some((known) => isOfSubstance(known.drug, drug)));
    })
    .filter((its) => its.length > 0);
}

/** What the last doctor to prescribe a medicine has said of it: there may be an entry for each step or eye. */
export const lastPrescribed = (medicine: Medicine, recommended: Consultation[]): Prescription =>
  prescriptionsOf(medicine, recommended)[0] ?? [];

/**
 * What is known of a medicine whose alarm has ended: what the last doctor has said of it, and the amounts of which nobody knows the
 * one that goes on. Each may have been for a step, or for some days. The next step may have more doses a day.
 */
export async function readForGoingOn(
  reminder: DrugReminder,
): Promise<{ said: string; amounts?: string[]; doses: number }> {
  const [medicine, { data = [] }] = await Promise.all([
    withBrand(remindedMedicine(reminder)),
    readRecommended(reminder.phr_id),
  ]);
  const last = prescriptionsOf(medicine, data).slice(0, 2);
  const drugs = last.flatMap((its) => its.map(({ drug }) => drug)).filter(prescribedQuantity);
  const isKnown = drugs.every(
    (drug) =>
      fits(reminder, drug) &&
      isOfSame(drug, drugs[0] ?? drug) &&
      !mayTellAmount(drug.special_instructions ?? ''),
  );
  return {
    said: last[0] ? sayPrescription(last[0]).join('\n') : '',
    amounts: isKnown ? undefined : drugs.map(prescribedQuantity),
    doses: Math.max(0, ...(last[0] ?? []).map(({ drug }) => scheduleOf(drug.frequency)?.doses ?? 0)),
  };
}

/** In lines, with the strength in which each is taken. */
export const sayPrescription = (its: Prescription): string[] =>
  its.flatMap(({ drug, course }) => [leftToRight(prescribedName(drug)), courseText(course)]).filter(Boolean);

/**
 * What doctors have written on all medicines, where many stop one or change its dose: the last of them, and whoever has
 * prescribed what is taken now.
 */
export function notesOn(medicines: Medicine[], recommended: Consultation[]): string[] {
  const prescribing = medicines.map((medicine) =>
    recommended.find((one) => lastPrescribed(medicine, [one]).length > 0),
  );
  return [...new Set([recommended[0], ...prescribing])].flatMap((one) => {
    const note = one?.recommendationInfo?.fda_drug?.answer?.body;
    const at = one && recommendedAt(one);
    return note && at ? t('prescribedSince', formatDate(localMoment(at), 'D MMMM YYYY'), note) : [];
  });
}

/** What a later doctor has prescribed of this, or in another brand of its substance. */
export function prescribedAnew(
  entry: PrescribedDrug,
  prescribedAt: number | undefined,
  recommended: Consultation[],
): Prescription {
  const isOfIt = ({ drug }: Prescription[number]) =>
    !isTakenOtherwise(drug, entry) && isOfSubstance(drug, entry);
  const newer = recommended.map((one) => entriesOf(one).filter(isOfIt));
  return newer.find(([one]) => Number(one?.course.prescribedAt) > Number(prescribedAt)) ?? [];
}

/** The doses of a day. Many set an alarm for each hour. */
function dosesOfDay(reminder: DrugReminder, medicine: Medicine): DrugReminderTime[] {
  const all = Constants.store?.getState().phrData.reminders?.all;
  const daily = ringingFor(medicine, all, reminder.phr_id).filter(({ frequency }) => frequency === 'daily');
  const isAmong = daily.some((one) => one.qvo_drug_reminder_id === reminder.qvo_drug_reminder_id);
  return (isAmong ? daily : [reminder]).flatMap(({ drugReminderTimes }) => drugReminderTimes ?? []);
}

/** In the name of the brand, in that of its substance, or in its place. */
const strengthOf = ({ names }: Medicine): string | undefined =>
  names.map((name) => partsOf((name ?? '').replace(/[()]/g, ' ')).strength).find(Boolean);

/**
 * Many take a medicine in two strengths at once, each with its alarm. Whoever reads under both what is prescribed of one, or of both
 * together, takes it twice.
 */
function strengthsBeside(medicine: Medicine, phrId?: PhrId): (string | undefined)[] {
  const own = strengthOf(medicine);
  if (!own) return [];
  return ringing(Constants.store?.getState().phrData.reminders?.all, phrId)
    .map(remindedMedicine)
    .filter((other) => isOfOneName(medicine, other))
    .map(strengthOf)
    .filter((its) => its && its !== own);
}

/**
 * What the last doctor to prescribe the medicine of a reminder has said of it, or of some of its doses: insulin differs in the
 * evening. The servers keep only its hours and doses with it.
 */
export function adviceFor(
  reminder: DrugReminder,
  recommended: Consultation[],
  medicine = remindedMedicine(reminder),
  doses = reminder.drugReminderTimes ?? [],
): NonNullable<DrugReminder['advice']> {
  const all = lastPrescribed(medicine, recommended);
  if (all.length === 0) return {};
  const beside = strengthsBeside(medicine, reminder.phr_id);
  const own = all.filter(({ drug }) => !beside.includes(strengthOf({ names: [prescribedName(drug)] })));
  const ofPart = own.filter(({ drug }) => doses.some((dose) => isInItsPart(drug.frequency, dose)));
  const its = ofPart.length > 0 ? ofPart : own;
  // One that is over may have been for the other ear, and its alarm may go on.
  const isOver = isSurelyOver(all.map(({ course }) => course));
  // Drops for each eye have an alarm of their own.
  const days = [dosesOfDay(reminder, medicine), ...(its.length > 1 ? [reminder.drugReminderTimes] : [])];
  const name = beside.length > 0 ? undefined : reminder.name;
  const fittingEach = doses.map((dose) =>
    its.filter(
      ({ drug }) =>
        isSameMedicine(medicine, { names: [prescribedName(drug)] }) &&
        days.some((day) => fits({ ...reminder, name, drugReminderTimes: [dose] }, drug, day)),
    ),
  );
  const fitting = fittingEach.flat().map(({ course }) => course);
  const prescribedAt = all[0]?.course.prescribedAt;
  if (isOver || fittingEach.some((one) => one.length === 0)) {
    // Else an old dose rings on, and whoever has read the new one believes that the alarm knows it. And who lessens it once, as the
    // doctor has written, would read no more that it is lessened again.
    const said = its.map((one) => ({ ...one, course: { ...one.course, prescribedAt: undefined } }));
    const setAt = readAnswers('drugReminders')[reminder.qvo_drug_reminder_id]?.at ?? 0;
    const isNewer = Number(prescribedAt) > setAt;
    // Whoever has set it since has their reason.
    if (own.length === 0 && !isNewer) return {};
    const day = formatDate(prescribedAt, 'D MMMM YYYY');
    return {
      isNewer,
      writtenAt: prescribedAt,
      instructions:
        own.length > 0
          ? t('prescribedSince', day, sayPrescription(said).join('\n'))
          : t('strengthNotPrescribed', day),
    };
  }
  // Where two are taken in other ways, nobody knows which of them an alarm is for.
  const ofAll = (field: 'frequency' | 'food' | 'route' | 'instructions') =>
    fitting.every((one) => one[field] === fitting[0]?.[field]) ? fitting[0]?.[field] : undefined;
  const [often, route, instructions] = [ofAll('frequency'), ofAll('route'), ofAll('instructions')];
  const isToldThere = reminder.drugReminderTimes?.some(({ quantity }) =>
    quantity.includes(String(instructions)),
  );
  return {
    food: doseText(
      // "Upon need" is no frequency that an alarm can have.
      !scheduleOf(often) && frequencyText(often),
      ofAll('food'),
      // "One tablet" is swallowed, unless something says otherwise.
      route !== 'oral' && route && t(route),
    ),
    instructions: isToldThere ? undefined : instructions,
    prescribedAt: instructions ? prescribedAt : undefined,
  };
}
