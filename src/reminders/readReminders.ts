import { getAllDrugReminders } from '#/core/endpoints';
import { hasEnded } from '#/core/medicine/course';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { keepReminders } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { alarmWasSet, readAnswers } from './answers';

/** The reminders of all persons. They are kept for when there is no line. */
export async function readReminders(): Promise<ApiResponse<DrugReminder[]>> {
  const reply = await getAllDrugReminders();
  if (reply.code === 200 && reply.data) {
    noteNew(reply.data);
    Constants.store?.dispatch(keepReminders({ all: reply.data, readAt: Date.now() }));
  }
  return reply;
}

/**
 * An alarm that another phone has set since the last reading may never have rung yet. Whoever took today's dose before
 * there was an alarm would be asked about it, and take a second one.
 */
function noteNew(reminders: DrugReminder[]): void {
  const known = Constants.store?.getState().phrData.reminders?.all;
  const answers = readAnswers('drugReminders');
  for (const { qvo_drug_reminder_id: id } of reminders)
    if (known && !answers[id] && !known.some((one) => one.qvo_drug_reminder_id === id))
      alarmWasSet('drugReminders', id);
}

/** Those of one person that have not ended. */
export const ringing = (reminders: DrugReminder[] = [], phrId?: PhrId): DrugReminder[] =>
  reminders.filter(({ phr_id, end_date }) => isSameId(phr_id, phrId) && !hasEnded(end_date));
