import type { LactationFaq } from '#/core/records/children';
import type { DrugReminder, DrugReminderTime, LactationAlarm } from '#/core/records/reminders';
import type { Unread } from '#/core/records/values';
import { incompleteAnswer } from '#/core/service/incompleteAnswer';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameId } from '#/core/utils/ids';
import { about, api } from './endpoint';
import { listIn, once } from './once';

const ofReminders = about('reminders');

export const getDrugsReminder = ofReminders.list('drug-reminders')<DrugReminder>;
const PAGE = 50;

/** Of all persons, with their doses. A server may answer a page after the last with the last one again. */
export async function getAllDrugReminders(): Promise<ApiResponse<DrugReminder[]>> {
  const all = new Map<number, DrugReminder>();
  for (let page = 1; ; page += 1) {
    const known = all.size;
    const expand = 'drugCommercial,drugReminderTimes';
    const reply = await getDrugsReminder({ expand, page, 'per-page': PAGE });
    if (reply.code !== 200) return reply;
    for (const one of reply.data ?? []) all.set(one.qvo_drug_reminder_id, one);
    if (all.size < known + PAGE) return { ...reply, data: [...all.values()] };
  }
}

const getDrugReminder = ofReminders.get('drug-reminders/{id}')<DrugReminder>;

/** Where it comes without its doses, they are in the list. Whoever took it for one without any would add them again. */
export async function getDrugReminderData({ id }: { id: number }): Promise<ApiResponse<DrugReminder>> {
  const reply = await getDrugReminder({ id, expand: 'drugReminderTimes' });
  if (reply.code !== 200 || reply.data?.drugReminderTimes) return reply;
  const all = await getAllDrugReminders();
  if (all.code !== 200) return asFailure(all);
  const data = all.data?.find((one) => one.qvo_drug_reminder_id === id);
  return data?.drugReminderTimes ? { code: 200, data } : incompleteAnswer();
}

type Dose = Pick<DrugReminderTime, 'time' | 'quantity'>;
const dosesOf = (doses: Dose[] = []) =>
  doses
    .map(({ time, quantity }) => `${time.slice(0, 5)} ${Number(quantity) || quantity}`)
    .sort()
    .join();
export const createDrugReminder = once(
  ofReminders.post('drug-reminders')<DrugReminder>,
  (_: Partial<DrugReminder> & { times: Dose[] }) => getAllDrugReminders(),
  (all, { phr_id, name, frequency, end_date, times }) =>
    all.findLast(
      (one) =>
        isSameId(one.phr_id, phr_id) &&
        one.name === name &&
        one.frequency === frequency &&
        // The same drug may have been taken for a while before.
        (one.end_date ?? '').slice(0, 10) === (end_date ?? '') &&
        dosesOf(one.drugReminderTimes) === dosesOf(times),
    ),
  { name: 'createDrugReminder', apartBy: ['phr_id'] },
);
export const updateDrugReminder = ofReminders.put('drug-reminders/{id}');
export const deleteDrugReminder = ofReminders.delete('drug-reminders/{id}');
export const createTimeReminder = once(
  ofReminders.post('drug-reminders/create-time')<Unread>,
  ({ qvo_drug_reminder_id: id }: Dose & { qvo_drug_reminder_id: number }) =>
    listIn(getDrugReminderData({ id }), (one) => one.drugReminderTimes),
  (doses, sent) => doses.find((dose) => dosesOf([dose]) === dosesOf([sent])),
  {
    name: 'createTimeReminder',
    apartBy: ['qvo_drug_reminder_id', 'time'],
  },
);
export const updateTimeReminder = ofReminders.put('drug-reminders/update-time/{id}');
export const deleteTimeReminder = ofReminders.delete('drug-reminders/delete-time/{id}');
export const getLactationReminder = ofReminders.list('lactation-reminders')<LactationAlarm>;
export const createLactationReminder = once(
  ofReminders.post('lactation-reminders')<LactationAlarm>,
  ({ phr_id }: Omit<LactationAlarm, 'id'>) => getLactationReminder({ phr_id, 'per-page': 50 }),
  (all, { time, kind_of_milk }) =>
    all.find((one) => one.time === time && one.kind_of_milk === kind_of_milk && Number(one.status) === 1),
  { name: 'createLactationReminder' },
);
export const updateLactationReminder = ofReminders.put('lactation-reminders/{id}');
export const deleteLactationReminder = ofReminders.delete('lactation-reminders/{id}');
export const getLactationQuestion = api.list('lactation-faqs')<LactationFaq>;
