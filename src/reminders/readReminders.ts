import { getAllDrugReminders } from '#/core/endpoints';
import type { DrugReminder } from '#/core/records/reminders';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { keepReminders } from '#/core/store/actions';

/** The reminders of all persons. They are kept for when there is no line. */
export async function readReminders(): Promise<ApiResponse<DrugReminder[]>> {
  const reply = await getAllDrugReminders();
  if (reply.code === 200 && reply.data)
    Constants.store?.dispatch(keepReminders({ all: reply.data, readAt: Date.now() }));
  return reply;
}
