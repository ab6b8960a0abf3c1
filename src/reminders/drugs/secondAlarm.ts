import { getAllDrugReminders } from '#/core/endpoints';
import { courseOfReminder, dosesText, sayCourse } from '#/core/medicine/course';
import { medicineName, medicineNames } from '#/core/medicine/medicineName';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { readPerson } from '#/phr/shared/changePerson';
import { rowsOf, titleOf } from '#/phr/shared/recordLists';
import { askWhich } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ringing } from '../readReminders';
import { findBrand, findSubstance } from '../shared/findBrand';
import {
  isAlike,
  isAllergyTo,
  isOfOneName,
  type Medicine,
  remindedMedicine,
  shareSubstance,
  substancesOf,
} from '../shared/sameMedicine';
import type { DrugEntry } from './drugEntry';

/**
 * Whether to go on with a new name. The person's record may name it among the allergies, and a second running reminder of one
 * medicine would have it taken twice, so the member is asked. `own` is the reminder that gets the name. Of one that `isChosen`
 * they have said so before.
 */
export async function isWanted(
  entry: DrugEntry,
  phrId?: PhrId,
  own?: DrugReminder,
  isChosen: (other: DrugReminder) => boolean = () => false,
): Promise<boolean | undefined> {
  const [reply, { data: person = {} }] = await Promise.all([getAllDrugReminders(), readPerson(phrId)]);
  // The next request may get through where this one did not.
  if (reply.code !== 200) return void showAllResponseMessage(reply);
  const all = ringing(reply.data, phrId).filter(
    (one) => one.qvo_drug_reminder_id !== own?.qvo_drug_reminder_id && !isChosen(one),
  );
  const allergies = (rowsOf(person, 'allergy') ?? []).map((row) => titleOf(row, 'allergy'));
  if (all.length === 0 && allergies.length === 0) return true;
  // An alarm that was set from a prescription has the name in Latin letters.
  const brand = await findBrand(entry.name, isOfOneName);
  const medicine = { id: entry.drugId, names: [entry.name, ...(brand?.names ?? [])] };
  const goOn = t(own ? 'save' : 'drugReminderAddNewReminderCTA');
  const allergy = allergies.find((one) => isAllergyTo(one, medicine));
  if (allergy && !(await askToGoOn(t('allergyIsRecorded', allergy), t('askBeforeTakingAgain'), goOn)))
    return false;
  const named = all.filter((one) => isAlike(remindedMedicine(one), medicine));
  // A pharmacy may have given another brand of it.
  const known =
    named.length > 0 ? named : await withSubstanceOf(medicine, await substanceIds(entry.name, brand), all);
  if (known.length === 0) return true;
  const lines = known.map(courseOfReminder).flatMap((one) => [dosesText(one), sayCourse(one).end]);
  const title = named.length > 0 ? 'medicineHasReminder' : 'sameSubstance';
  return wantsBoth(t(title, medicineNames(known)), lines, goOn);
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

/** Of a dose that is lessened week by week, each step would ring from the first day on. */
export const wantsBoth = (
  title: string,
  lines: string[] = [],
  goOn = t('drugReminderAddNewReminderCTA'),
): Promise<boolean | undefined> =>
  askToGoOn(title, [...lines.filter(Boolean), '', t('bothWouldRing')].join('\n').trim(), goOn);

/** Before an alarm is saved that would have somebody take too much. It may be meant so. */
export const askToGoOn = (title: string, body: string, goOn: string): Promise<boolean | undefined> =>
  askWhich(
    title,
    [
      [t('back'), false],
      [goOn, true],
    ],
    body,
  );
