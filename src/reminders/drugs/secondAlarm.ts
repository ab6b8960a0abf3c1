import { getAllDrugReminders } from '#/core/endpoints';
import { courseOfReminder, dosesText, sayCourse } from '#/core/medicine/course';
import { medicineName, medicineNames } from '#/core/medicine/medicineName';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { askWhich } from '#/ui/overlays/askFirst';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { ringing } from '../readReminders';
import { findBrand } from '../shared/findBrand';
import { isAlike, remindedMedicine } from '../shared/sameMedicine';
import type { DrugEntry } from './drugEntry';

/** Whether to go on. A second running reminder of one medicine would have it taken twice, so the member is asked. */
export async function isWantedTwice(entry: DrugEntry, phrId?: PhrId): Promise<boolean | undefined> {
  const { data } = await getAllDrugReminders();
  const all = ringing(data, phrId);
  // An alarm that was set from a prescription has the name in Latin letters.
  const brand = all.length > 0 ? await findBrand(entry.name) : undefined;
  const medicine = { id: entry.drugId, names: [entry.name, ...(brand?.names ?? [])] };
  const named = all.filter((one) => isAlike(remindedMedicine(one), medicine));
  // A pharmacy may have given another brand of it.
  const known = named.length > 0 || !brand?.drug ? named : await withSubstance(brand.drug.id, all);
  if (known.length === 0) return true;
  const lines = known.map(courseOfReminder).flatMap((one) => [dosesText(one), sayCourse(one).end]);
  const title = named.length > 0 ? 'medicineHasReminder' : 'sameSubstance';
  return wantsBoth(inReadingOrder(t(title, medicineNames(known))), lines);
}

async function withSubstance(id: number, reminders: DrugReminder[]): Promise<DrugReminder[]> {
  const brands = await Promise.all(reminders.map((one) => findBrand(medicineName(one))));
  return reminders.filter((_, place) => isSameId(brands[place]?.drug?.id, id));
}

/** Of a dose that is lessened week by week, each step would ring from the first day on. */
export const wantsBoth = (title: string, lines: string[] = []): Promise<boolean | undefined> =>
  askWhich(
    title,
    [
      [t('back'), false],
      [t('drugReminderAddNewReminderCTA'), true],
    ],
    [...lines.filter(Boolean), '', t('bothWouldRing')].join('\n').trim(),
  );
