import {
  deleteDrugReminder,
  deleteLactationReminder,
  deletePhrProfile,
  getAllDrugReminders,
  getLactationReminder,
  getPhrData,
} from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { asFailure, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { leavePerson } from './leavePerson';

type Alarms = { reminders: number[]; feedings: number[] };

const PREFIX = 'alarmsOf/';

/**
 * The person goes first: whoever is still there may need their medicines. The servers keep the alarms, which would ring
 * on under nobody's name, so they are written down until they are gone too.
 */
export async function deletePerson({ phr_id }: PhrPerson): Promise<ApiResponse> {
  const [reminders, feedings] = await Promise.all([
    getAllDrugReminders(),
    getLactationReminder({ phr_id, 'per-page': 50 }),
  ]);
  if (reminders.code !== 200) return asFailure(reminders);
  if (feedings.code !== 200) return asFailure(feedings);
  const own = (reminders.data ?? []).filter((one) => isSameId(one.phr_id, phr_id));
  const content: Alarms = {
    reminders: own.map((one) => one.qvo_drug_reminder_id),
    feedings: (feedings.data ?? []).map(({ id }) => id),
  };
  const key = `${PREFIX}${phr_id}`;
  Constants.store?.dispatch(keepDraft({ key, content }));
  const response = await deletePhrProfile(phr_id);
  if (response.code === 204) {
    leavePerson(phr_id);
    await deleteAlarms(key);
  } else if (isRefusal(response.code)) Constants.store?.dispatch(removeDraft(key));
  return response;
}

/** The alarms of those whose deletion was broken off, by a lost answer or a restart. */
export async function finishDeletions(): Promise<void> {
  const keys = Object.keys(Constants.store?.getState().drafts ?? {}).filter((key) => key.startsWith(PREFIX));
  for (const key of keys) {
    const { code } = await getPhrData({ id: key.slice(PREFIX.length) });
    if (code === 404) await deleteAlarms(key);
    else if (code === 200) Constants.store?.dispatch(removeDraft(key));
  }
}

async function deleteAlarms(key: string): Promise<void> {
  const state = Constants.store?.getState();
  const { reminders, feedings } = ((state && draftIn(state, key)) ?? {
    reminders: [],
    feedings: [],
  }) as Alarms;
  const replies = await Promise.all([
    ...reminders.map((id) => deleteDrugReminder({ id })),
    ...feedings.map((id) => deleteLactationReminder({ id })),
  ]);
  if (replies.every(({ code }) => code === 204)) Constants.store?.dispatch(removeDraft(key));
}
