/*
 * Deletes a person after the medicine and feeding reminders set for them, and answers 204 only
 * when every step did. Both lists are read before anything is deleted, so a failed read leaves all
 * as it was.
 */
import {
  deleteDrugReminder,
  deleteLactationReminder,
  deletePhrProfile,
  getAllDrugReminders,
  getLactationReminder,
} from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { asFailure, getErrorMsg } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';

/** The alarms go first: the servers keep them, and they would ring under nobody's name. */
export async function deletePerson({ phr_id, name }: PhrPerson): Promise<ApiResponse> {
  const [reminders, feedings] = await Promise.all([
    getAllDrugReminders(),
    getLactationReminder({ phr_id, 'per-page': 50 }),
  ]);
  if (reminders.code !== 200) return asFailure(reminders);
  if (feedings.code !== 200) return asFailure(feedings);
  // Functions rather than running requests, so nothing is sent until the loop reaches it.
  const deletions = [
    ...(reminders.data ?? [])
      .filter((one) => isSameId(one.phr_id, phr_id))
      .map((one) => () => deleteDrugReminder({ id: one.qvo_drug_reminder_id })),
    ...(feedings.data ?? []).map(
      ({ id }) =>
        () =>
          deleteLactationReminder({ id }),
    ),
    () => deletePhrProfile(phr_id),
  ];
  // One at a time, stopping at the first failure. With three alarms, a failure at position 2 means
  // two are already gone, which the message tells; at position 0 nothing is, and the response is
  // passed on as it came.
  for (const [done, send] of deletions.entries()) {
    const response = await send();
    if (response.code === 204) continue;
    // Whoever is still there may go on taking the medicines.
    return done === 0
      ? response
      : { code: 400, message: `${t('onlyAlarmsDeleted', name)}\n${getErrorMsg(response)}` };
  }
  return { code: 204 };
}
