import { trackEvent } from '#/core/analytics';
import {
  createDrugReminder,
  createTimeReminder,
  deleteTimeReminder,
  getDrugReminderData,
  updateDrugReminder,
  updateTimeReminder,
} from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder, DrugReminderTime } from '#/core/records/reminders';
import { isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { twoDigit } from '#/core/utils/numbers';
import { askToRing } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { alarmWasSet, endOf, keepAnswer } from '../answers';
import { type DoseRow, type DrugEntry, entryOf } from './drugEntry';

type Request = () => Promise<ApiResponse>;

/** Creates a reminder, says how that went, and tells whether it exists now. */
export async function addReminder(entry: DrugEntry, phr_id?: PhrId): Promise<boolean> {
  const { name, frequency, end_date, times, lastDose } = entry;
  if (!phr_id) {
    QVAlert.show({ body: t('errorOccurred') });
    return false;
  }
  trackEvent('Drug Reminder Added');
  const response = await createDrugReminder({ phr_id, name, frequency, end_date, times });
  // A dose that was put right after a lost answer: a second reminder would have the drug taken twice.
  if ('earlier' in response && response.earlier.name === name) return reminderEditor(response.earlier)(entry);
  if (response.code !== 200) {
    showAllResponseMessage(response);
    return false;
  }
  const id = response.data?.qvo_drug_reminder_id;
  alarmWasSet('drugReminders', id);
  if (lastDose) keepAnswer('drugReminders', endOf(id), { at: lastDose });
  if (await askToRing()) QVAlert.show({ body: t('phrSuccessAlert') });
  return true;
}

/**
 * Returns the function that makes a reminder on the server what the form holds. After a failure the reminder is read
 * again, so that the next try sends only what still differs. False while there is something to try, and so not for a
 * reminder that another phone has deleted.
 */
export function reminderEditor(item: DrugReminder): (entry: DrugEntry) => Promise<boolean> {
  const id = item.qvo_drug_reminder_id;
  /** Nothing while it is not known how far the last try came. */
  let stored: DrugReminder | undefined = item;

  async function readAgain(): Promise<ApiResponse> {
    const response = await getDrugReminderData({ id });
    stored = response.code === 200 ? response.data : undefined;
    return response;
  }

  return async (entry) => {
    const reading = stored ? undefined : await readAgain();
    if (!stored) {
      showAllResponseMessage(reading);
      return reading?.code === 404;
    }
    // The form shows the name in one language. Unless it was changed, the reminder keeps its own.
    const isRenamed = entry.name !== entryOf(item).name;
    const { frequency, end_date } = entry;
    const name = isRenamed ? entry.name : stored.name;
    const isOther =
      name !== stored.name ||
      frequency !== stored.frequency ||
      end_date !== (stored.end_date?.slice(0, 10) || null);
    const requests = doseRequests(id, entry.times, stored.drugReminderTimes ?? []);
    const ringsOtherwise = requests.length > 0 || frequency !== stored.frequency;
    if (isOther)
      requests.push(() => updateDrugReminder({ id, name, phr_id: item.phr_id, frequency, end_date }));

    const refusal = await firstRefusal(requests);
    if (refusal) {
      showAllResponseMessage(refusal);
      return (await readAgain()).code === 404;
    }
    if (ringsOtherwise) alarmWasSet('drugReminders', id);
    if (ringsOtherwise || isOther) keepAnswer('drugReminders', endOf(id));
    if (isOther) QVAlert.show({ body: t('successAlert') });
    return true;
  };
}

/** "08:05:00", also of "8:05". */
function fullTime(time: string): string {
  const [hours = 0, minutes = 0, seconds = 0] = String(time).split(':');
  return [hours, minutes, seconds].map(twoDigit).join(':');
}

const isSameQuantity = (one: string, other: string) => one === other || Number(one) === Number(other);

/** One request for each difference. The deletes come last, so that a reminder is never without a dose. */
function doseRequests(qvo_drug_reminder_id: number, rows: DoseRow[], stored: DrugReminderTime[]): Request[] {
  const isSame = (row: DoseRow, dose: DrugReminderTime) =>
    fullTime(row.time) === fullTime(dose.time) && isSameQuantity(row.quantity, dose.quantity);
  const isItsOwn = (row: DoseRow, dose: DrugReminderTime) =>
    row.qvo_drug_reminder_time_id === dose.qvo_drug_reminder_time_id;
  let spare = stored.filter((dose) => !rows.some((row) => isItsOwn(row, dose)));

  const changes = rows.flatMap((row): Request[] => {
    const { time, quantity } = row;
    // A new row that an earlier try has saved is on the server under an id that the form doesn't know.
    const dose = stored.find((one) => isItsOwn(row, one)) ?? spare.find((one) => isSame(row, one));
    if (!dose) return [() => createTimeReminder({ qvo_drug_reminder_id, time, quantity })];
    spare = spare.filter((one) => one !== dose);
    return isSame(row, dose)
      ? []
      : [() => updateTimeReminder({ id: dose.qvo_drug_reminder_time_id, time, quantity })];
  });
  return [
    ...changes,
    ...spare.map((dose) => () => deleteTimeReminder({ id: dose.qvo_drug_reminder_time_id })),
  ];
}

/** Sends one after the other, and nothing after the first that fails. */
async function firstRefusal(requests: Request[]): Promise<ApiResponse | undefined> {
  for (const send of requests) {
    const response = await send();
    if (!isTaken(response)) return response;
  }
  return undefined;
}
