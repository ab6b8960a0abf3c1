import { type Course, courseText } from '#/core/medicine/course';
import { areApart } from '#/core/medicine/doses';
import { frequencyText, isForNeed, scheduleOf } from '#/core/medicine/frequency';
import { medicineName } from '#/core/medicine/medicineName';
import type { DrugReminder } from '#/core/records/reminders';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { askWhether, askWhich } from '#/ui/overlays/askFirst';
import { leftToRight } from '#/ui/text/leftToRight';
import { askToGoOn, wantsBoth } from '../drugs/secondAlarm';
import { isOfSame, prescribedName } from './prescribedDrug';
import { heldTogether, type PrescribedEntry } from './prescription';

/** One that is there gets these doses, and the name of the medicine where it had another. */
type Changed = { item: DrugReminder; prescribed: Course[]; medicine?: string };

/** Which alarm a drug gets whose row was pressed, beside those that were `chosen`. Each question may be put away. */
export async function alarmFor(
  entry: PrescribedEntry,
  entries: PrescribedEntry[],
  chosen: PrescribedEntry[],
  unknown: DrugReminder[],
): Promise<'new' | 'in the list' | Changed | undefined> {
  const { drug, past, is, reminders, isForLife } = entry;
  const [reminder, ...more] = reminders;
  const name = leftToRight(drug.fdaDrug?.trade_name || prescribedName(drug));
  const change = (item: DrugReminder, medicine?: string): Changed => ({
    ...{ item, medicine },
    prescribed: heldTogether(entry, entries, item).map(({ course }) => course),
  });
  if (past && !(await askToGoOn(past.title, past.body, t('goByThisOne')))) return undefined;
  if (reminder && is === 'changed') {
    const changed = change(reminder);
    const ofSame = entries.filter((one) => isOfSame(one.drug, drug));
    // Nobody knows which of the entries is for which hour, and each would put its own dose in the place of all.
    const isShared =
      ofSame.length > 1 && changed.prescribed.length === 1 && Number(reminder.drugReminderTimes?.length) > 1;
    if (more.length === 0 && !isShared && !isForLife) return changed;
    const leadsToList = await askWhether({
      title: `${t('asPrescribed')}\n${name}`,
      body: [
        ...ofSame.map(({ course }) => courseText(course)),
        '',
        t(isForLife ? 'alarmForLifeStays' : 'alarmsHaveOldDoses'),
      ].join('\n'),
      ...{ yes: t('drugReminderScreenTitle'), no: t('back') },
    });
    return leadsToList ? 'in the list' : undefined;
  }
  // A dose that the doctor lessens step by step is prescribed as often.
  if (chosen.some((one) => isOfSame(one.drug, drug) && !areApart(one.drug.frequency, drug.frequency))) {
    if (!(await wantsBoth(name))) return undefined;
  } else if (reminder || unknown.length > 0) {
    const former = await (reminder ? askWhetherInstead(name, reminder) : askWhichItIs(name, unknown));
    if (!former) return undefined;
    if (former !== 'none') return change(former, prescribedName(drug));
  }
  const caution = isForNeed(drug)
    ? t('alarmRingsAnyway')
    : drug.frequency && !scheduleOf(drug.frequency) && t('noAlarmSoOften');
  const often = doseText(frequencyText(drug.frequency), drug.special_instructions);
  const isWanted = !caution || (await askToGoOn(`${name}\n${often}`, caution, t('goByThisOne')));
  return isWanted ? 'new' : undefined;
}

const instead = (name: string, reminder: DrugReminder): string =>
  t('oneInsteadOfOther', name, leftToRight(medicineName(reminder)));

/** "Did the doctor prescribe both?" would be true of one after the other, too. */
function askWhetherInstead(name: string, reminder: DrugReminder) {
  return askWhich<DrugReminder | 'none'>(
    t('sameSubstance', medicineName(reminder)),
    [
      [instead(name, reminder), reminder],
      [t('bothEachDay'), 'none'],
    ],
    t('bothMayBeTooMuch'),
  );
}

const askWhichItIs = (name: string, unknown: DrugReminder[]) =>
  askWhich<DrugReminder | 'none'>(t('isItOneOfThese', name), [
    [t('isAnotherMedicine'), 'none'],
    // Its own name alone reads as "yes, this one has an alarm", and would lose it.
    ...unknown.map((one): [string, DrugReminder] => [instead(name, one), one]),
  ]);
