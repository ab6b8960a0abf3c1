import { consultationInfo, getAllDrugReminders, getDrugInfo } from '#/core/endpoints';
import {
  areComparable,
  type Course,
  courseOfPrescription,
  courseText,
  isSurelyOver,
  mayBeForLife,
  prescribedQuantity,
} from '#/core/medicine/course';
import { areApart, isInItsPart } from '#/core/medicine/doses';
import { daysBetween } from '#/core/medicine/frequency';
import type { Consultation, PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { asFailure } from '#/core/service/responses';
import { isSameName } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { formatDate, isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { leftToRight } from '#/ui/text/leftToRight';
import { ringing } from '../readReminders';
import { findBrand, findSubstance } from '../shared/findBrand';
import { isAlike, isSameMedicine, partsOf } from '../shared/sameMedicine';
import { fits, isOfSame, plain, prescribedName, quantitiesOf, substanceOf } from './prescribedDrug';
import { prescribedAnew, readRecommended, ringsForOtherWay } from './recommended';

/** A reminder of a running course, with what is known of its medicine in English, as doctors prescribe it. */
type KnownReminder = DrugReminder & { brand?: string; substance?: string };

/** A prescription can name a drug twice, so that each goes by its place. */
type Entry = { place: number; drug: PrescribedDrug; course: Course };

/** What the patient's reminders have to do with a prescribed drug. */
type Standing = {
  /** Some medicines have an alarm for each weekday. */
  reminders: DrugReminder[];
  /** They are for this drug, and as prescribed; for this drug, and otherwise; or for another with the same substance. */
  is?: 'same' | 'changed' | 'alike';
  /** One tablet rings, and 10 mg are prescribed: nobody knows whether that is the same. */
  isInOtherUnit?: boolean;
  /** They ring for life, and go on after some days with another dose. */
  isForLife?: boolean;
};

export type PrescribedEntry = Entry & Standing & { past?: { title: string; body: string } };

/** What a doctor prescribed, and for whom, beside the reminders that this patient has already. */
export async function readPrescription(consultationId: number | string, patient?: PhrId) {
  const [consultation, all] = await Promise.all([
    consultationInfo({ id: consultationId, expand: 'recommendationInfo' }),
    getAllDrugReminders(),
  ]);
  // Without the reminders a drug could get a second one, and be taken twice.
  if (consultation.code !== 200 || !consultation.data) return asFailure(consultation);
  if (all.code !== 200) return asFailure(all);
  const { data } = consultation;
  const patientId = patient || data.phr_id || undefined;
  const [reminders, { data: recommended = [] }] = await Promise.all([
    Promise.all(ringing(all.data, patientId).map(withDrug)),
    readRecommended(patientId),
  ]);
  const drugs = data.recommendationInfo?.fda_drugs?.tags ?? [];
  const entries = drugs
    .map((drug, place) => ({ place, drug, course: courseOfPrescription(drug, data) }))
    .map((entry, _, others): PrescribedEntry => {
      const ofItsWay = reminders.filter((one) => !ringsForOtherWay(one, entry.drug, recommended));
      const standing = standingOf(entry, others, ofItsWay);
      const past = standing.is === 'same' ? undefined : pastOf(entry, others, recommended);
      return { ...entry, ...standing, past };
    });
  // No rule knows all spellings of a name.
  const others = reminders.filter((one) => !entries.some((entry) => entry.reminders.includes(one)));
  const unknown = others.filter((one) => !one.brand && !one.substance);
  return { code: 200, data: { patientId, entries, reminders, others, unknown } };
}

/** Most reminders are named in Arabic, and none says which substance the brand contains. */
async function withDrug(reminder: DrugReminder): Promise<KnownReminder> {
  const name = reminder.drugCommercial?.name_en || reminder.name;
  if (!name) return reminder;
  const brand = await findBrand(name);
  const drug = brand?.drug ? (await getDrugInfo({ id: brand.drug.id })).data : await findSubstance(name);
  return { ...reminder, brand: plain(brand?.name_en), substance: plain(drug?.name_en) };
}

/** Why nobody should go by an entry any more. */
function pastOf(
  { drug, course }: Entry,
  entries: Entry[],
  recommended: Consultation[],
): PrescribedEntry['past'] {
  const newer = prescribedAnew(drug, course.prescribedAt, recommended);
  if (newer[0]) {
    const title = t('newerPrescription', formatDate(newer[0].course.prescribedAt, 'D MMMM YYYY'));
    const lines = newer.flatMap((one) => [leftToRight(prescribedName(one.drug)), courseText(one.course)]);
    return { title, body: lines.join('\n') };
  }
  const ofSame = entries.filter((one) => isOfSame(one.drug, drug));
  return isSurelyOver(ofSame.map((one) => one.course))
    ? { title: t('courseIsOver'), body: t('askBeforeTakingAgain') }
    : undefined;
}

const ringsIn = ({ drugReminderTimes }: DrugReminder, { drug }: Entry) =>
  drugReminderTimes?.some((dose) => isInItsPart(drug.frequency, dose));

/** The entries of one medicine that an alarm is for: it may ring for the dose of the morning and for another in the evening. */
export const heldTogether = <One extends Entry>(entry: One, entries: One[], reminder: DrugReminder): One[] =>
  entries.filter(
    (one) =>
      one === entry ||
      (isOfSame(one.drug, entry.drug) &&
        one.course.duration === entry.course.duration &&
        areApart(one.drug.frequency, entry.drug.frequency) &&
        ringsIn(reminder, one)),
  );

function standingOf(entry: Entry, entries: Entry[], reminders: KnownReminder[]): Standing {
  const { place, drug, course } = entry;
  /** Without the doses that are prescribed for another part of the day. */
  const withOwnDoses = (reminder: DrugReminder): DrugReminder => {
    const held = heldTogether(entry, entries, reminder);
    const isOwn = (dose: { time?: string }) =>
      isInItsPart(drug.frequency, dose) || !held.some((one) => isInItsPart(one.drug.frequency, dose));
    return { ...reminder, drugReminderTimes: reminder.drugReminderTimes?.filter(isOwn) };
  };
  const ofIt = reminders.filter((one) => isFor(one, drug, entries));
  const fitting = ofIt.filter((one) => fits(withOwnDoses(one), drug) && lastsFor(one, course));
  // The same can be prescribed for the morning and once more for the evening: each has an alarm of its own.
  const former = entries
    .slice(0, place)
    .filter((one) => isOfSame(one.drug, drug) && fitting.some((reminder) => fits(reminder, one.drug)));
  const own = fitting[former.length];
  if (own) {
    const isInOtherUnit = hasOtherUnit(own, drug);
    return { reminders: [own], is: isInOtherUnit ? 'changed' : 'same', isInOtherUnit };
  }

  // The doctor may have prescribed two brands or strengths of one substance on purpose.
  const others = entries.filter((one) => one !== entry);
  const free = reminders.filter(
    (one) => !others.some((other) => isFor(one, other.drug, entries) && fits(one, other.drug)),
  );
  /** Of an alarm for the morning and one for the evening, each entry means its own. */
  const nearest = (alarms: KnownReminder[]) => {
    const inItsPart = alarms.filter((one) => ringsIn(one, entry));
    return inItsPart.length > 0 ? inItsPart : alarms;
  };
  const changed = nearest(free.filter((one) => ofIt.includes(one)));
  if (changed.length > 0) {
    const isOfDose = (one: KnownReminder) => fits(withOwnDoses(one), drug) && !hasOtherUnit(one, drug);
    const isForLife = !mayBeForLife(course) && changed.every((one) => !one.end_date && !isOfDose(one));
    return { reminders: changed, is: 'changed', isForLife };
  }

  const substance = substanceOf(drug);
  const alike = free.filter(
    (one) =>
      isAlike({ names: [one.name, one.brand] }, { names: [drug.fdaDrug?.trade_name] }) ||
      (substance &&
        (plain(one.name).includes(substance) || (one.substance && substance.includes(one.substance)))),
  );
  return { reminders: nearest(alike).slice(0, 1), is: alike.length > 0 ? 'alike' : undefined };
}

/** Whether a reminder is for a drug, and not for another brand or strength of the same prescription. */
function isFor({ name: known, brand }: KnownReminder, drug: PrescribedDrug, entries: Entry[]): boolean {
  const { trade_name, generic_name } = drug.fdaDrug ?? {};
  const name = prescribedName(drug);
  const [its, prescribed] = [known ?? '', name].map((each) => partsOf(each).strength);
  if (its && prescribed && its !== prescribed) return false;
  const hasOtherStrength = entries.some(
    (one) => one.drug.fdaDrug?.trade_name === trade_name && !isOfSame(one.drug, drug),
  );
  // The brand alone doesn't tell for which of them the alarm rings.
  if (trade_name && hasOtherStrength) return isSameName(known, name);
  // A reminder that is named after the substance can be of any brand of it.
  const isOnlyOne = entries.filter((one) => substanceOf(one.drug) === substanceOf(drug)).length === 1;
  const names = [name, trade_name, isOnlyOne ? generic_name : undefined];
  return isSameMedicine({ names: [known, brand] }, { names });
}

/** A renewed prescription goes on after the alarm of the last one, and a shortened course ends before it. */
function lastsFor({ end_date, frequency }: DrugReminder, course: Course): boolean {
  const { duration: days, prescribedAt } = course;
  if (!days) return true;
  // Set for this very course, it was so today at the latest.
  const latest = today().add(days + (daysBetween(frequency) ?? days), 'day');
  if (!end_date || isoDay(end_date) > isoDay(latest)) return mayBeForLife(course);
  return isoDay(end_date) >= isoDay(dayOf(prescribedAt).add(days - 1, 'day'));
}

function hasOtherUnit(reminder: DrugReminder, drug: PrescribedDrug): boolean {
  const prescribed = prescribedQuantity(drug);
  return prescribed !== '' && quantitiesOf(reminder, drug).some((one) => !areComparable(one, prescribed));
}
