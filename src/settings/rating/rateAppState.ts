import { keyValue } from '#/platform/storage/keyValue';

const STATE = 'newRateAppState';

export const isFinished = async (): Promise<boolean> => (await keyValue.get(STATE)) === 'Finished';

/** From now on the app does not ask for its rating by itself. */
export const markFinished = (): Promise<void> => keyValue.set(STATE, 'Finished');

/** "Later" counts once. The second time it means no. */
export async function remindLater(): Promise<void> {
  if (await keyValue.get(STATE)) return markFinished();
  await keyValue.set(STATE, 'RemindMe');
  await keyValue.set('newRateAppTriggerTime', String(Date.now()));
}
