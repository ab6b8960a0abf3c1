import {
  deleteDrugReminder,
  deleteLactationReminder,
  deletePhrProfile,
  getAllDrugReminders,
  getLactationReminder,
} from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameId } from '#/core/utils/ids';
import { leavePerson } from './leavePerson';

/**
 * The person goes first: whoever is still there may need their medicines. The servers keep the alarms, which would ring
 * on under nobody's name.
 */
export async function deletePerson({ phr_id }: PhrPerson): Promise<ApiResponse> {
  const [reminders, feedings] = await Promise.all([
    getAllDrugReminders(),
    getLactationReminder({ phr_id, 'per-page': 50 }),
  ]);
  if (reminders.code !== 200) return asFailure(reminders);
  if (feedings.code !== 200) return asFailure(feedings);
  const response = await deletePhrProfile(phr_id);
  if (response.code !== 204) return response;
  leavePerson(phr_id);
  const own = (reminders.data ?? []).filter((one) => isSameId(one.phr_id, phr_id));
  await Promise.all([
    ...own.map((one) => deleteDrugReminder({ id: one.qvo_drug_reminder_id })),
    ...(feedings.data ?? []).map(({ id }) => deleteLactationReminder({ id })),
  ]);
  return response;
}
