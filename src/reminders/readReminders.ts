import { getAllDrugReminders } from '#/core/endpoints';
import { hasEnded } from '#/core/medicine/course';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { keepReminders } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';

/** The reminders of all persons. They are kept for when there is no line. */
export async function readReminders(): Promise<ApiResponse<DrugReminder[]>> {
  const reply = await getAllDrugReminders();
  if (reply.code === 200 && reply.data)
    Constants.store?.dispatch(keepReminders({ all: reply.data, readAt: Date.now() }));
  return reply;
}

/** Those of one person that have not ended. */
export const ringing = (reminders: DrugReminder[] = [], phrId?: PhrId): DrugReminder[] =>
  reminders.filter(({ phr_id, end_date }) => isSameId(phr_id, phrId) && !hasEnded(end_date));
