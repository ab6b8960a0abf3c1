import { type Course, courseOfReminder, courseText, dosesText, mayBeForLife } from '#/core/medicine/course';
import { areApart, isInItsPart } from '#/core/medicine/doses';
import { frequencyText, isForNeed, scheduleOf } from '#/core/medicine/frequency';
import type { PrescribedDrug } from '#/core/records/consultations';
import type { DrugReminder } from '#/core/records/reminders';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { askToGoOn, askWhether, askWhich } from '#/ui/overlays/askFirst';
import { leftToRight } from '#/ui/text/leftToRight';
import { insteadOf } from '../drugs/secondAlarm';
import { isOfOneName, remindedMedicine, shareSubstance } from '../shared/sameMedicine';
import { isOfSame, isOfSubstance, prescribedName } from './prescribedDrug';
import type { PrescribedEntry } from './prescription';

/** One that is there gets these doses, as far as no other one rings for them, and the medicine's name where it had another. */
type Changed = { item: DrugReminder; prescribed: Course[]; others: DrugReminder[]; medicine?: string };

const dosesOf = (reminder: DrugReminder): string => dosesText(courseOfReminder(reminder));

/**
 * Which alarm a drug gets whose row was pressed, beside those that were `chosen`. Each question may be put away. Whether it
 * takes the place of a medicine that rings already, no name and no dose tells: a doctor changes one for the other, or adds it.
 */
export async function alarmFor(
  { drug, course, past, reminders: ofItsName }: PrescribedEntry,
  entries: PrescribedEntry[],
  chosen: PrescribedEntry[],
  reminders: DrugReminder[],
): Promise<'new' | 'in the list' | Changed | undefined> {
  const name = leftToRight(drug.fdaDrug?.trade_name || prescribedName(drug));
  if (past && !(await askToGoOn(past.title, past.body, t('goByThisOne')))) return undefined;
  // A dose that the doctor lessens step by step is prescribed as often.
  const isStep = chosen.some(
    (one) => isOfSubstance(one.drug, drug) && !areApart(one.drug.frequency, drug.frequency),
  );
  const addsStep = () => askToGoOn(name, t('bothWouldRing'), t('drugReminderAddNewReminderCTA'));
  if (isStep && !(await addsStep())) return undefined;

  // What the same doctor has prescribed beside it is taken with it. An entry without a dose may say that the medicine ends.
  const beside = entries
    .filter((one) => (one.drug.dosage || one.drug.frequency) && !isOfSubstance(one.drug, drug))
    .flatMap((one) => one.reminders);
  const others = reminders.filter((one) => !beside.includes(one));
  const former =
    ofItsName.length > 0
      ? await askWhichChanges(name, nearestFirst(drug, ofItsName))
      : others.length > 0
        ? await askWhichItReplaces(name, drug, others)
        : 'none';
  if (former === undefined) return undefined;
  if (former !== 'none') {
    // An alarm for the evening alone gets nothing of the morning.
    const isRungFor = ({ frequency }: PrescribedDrug) =>
      !areApart(frequency, drug.frequency) ||
      former.drugReminderTimes?.some((dose) => isInItsPart(frequency, dose));
    const prescribed = entries
      .filter((one) => isOfSame(one.drug, drug) && isRungFor(one.drug))
      .map((one) => one.course);
    const isItsName = ofItsName.includes(former);
    if (former.end_date || mayBeForLife(course) || !isItsName)
      return {
        ...{ item: former, prescribed, medicine: isItsName ? undefined : prescribedName(drug) },
        others: ofItsName.filter((one) => one !== former),
      };
    const leadsToList = await askWhether({
      title: `${t('asPrescribed')}\n${name}`,
      body: [...prescribed.map(courseText), '', t('alarmForLifeStays')].join('\n'),
      ...{ yes: t('drugReminderScreenTitle'), no: t('back') },
    });
    return leadsToList ? 'in the list' : undefined;
  }
  const caution = isForNeed(drug.frequency, drug.special_instructions)
    ? t('alarmRingsAnyway')
    : drug.frequency && !scheduleOf(drug.frequency) && t('noAlarmSoOften');
  const often = doseText(frequencyText(drug.frequency), drug.special_instructions);
  const isWanted = !caution || (await askToGoOn(`${name}\n${often}`, caution, t('goByThisOne')));
  return isWanted ? 'new' : undefined;
}

/** Of an alarm for the morning and one for the evening, each entry mostly means its own. */
function nearestFirst({ frequency }: PrescribedDrug, reminders: DrugReminder[]): DrugReminder[] {
  const isNear = (one: DrugReminder) => one.drugReminderTimes?.some((dose) => isInItsPart(frequency, dose));
  return [...reminders].sort((one, other) => Number(isNear(other)) - Number(isNear(one)));
}

const askWhichChanges = (name: string, reminders: DrugReminder[]) =>
  askWhich<DrugReminder | 'none'>(
    t('medicineHasReminder', name),
    [
      ...reminders.map((one): [string, DrugReminder] => [t('changeItsAlarm', dosesOf(one)), one]),
      [t('drugReminderAddNewReminderCTA'), 'none'],
    ],
    t('newDoseBeginsToday'),
  );

/** Another strength of it, or another brand, is mostly what it replaces: that stands first. */
function askWhichItReplaces(name: string, drug: PrescribedDrug, reminders: DrugReminder[]) {
  const medicine = { names: [prescribedName(drug)] };
  const isKin = (one: DrugReminder) => {
    const its = remindedMedicine(one);
    return isOfOneName(its, medicine) || shareSubstance(its, medicine);
  };
  return askWhich<DrugReminder | 'none'>(
    t('isItInstead', name),
    [
      ...reminders.filter(isKin).map(insteadOf),
      [t('isTakenAsWell'), 'none'],
      ...reminders.filter((one) => !isKin(one)).map(insteadOf),
    ],
    [t('bothMayBeTooMuch'), t('newDoseBeginsToday')].join('\n'),
  );
}
