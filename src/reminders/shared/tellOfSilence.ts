import { whenFree } from '#/consultation/shared/whenFree';
import { hasEnded } from '#/core/medicine/course';
import { rememberMember } from '#/core/session/rememberMember';
import { permissions } from '#/platform/permissions';
import { storage } from '#/platform/storage/fastStore';
import { askToRing } from '#/ui/overlays/askFirst';
import { readReminders } from '../readReminders';

const TOLD = 'silenceTold';

/**
 * An account's alarms ring on each phone where it is signed in. Who relies on them has no reason to look at their list,
 * so a phone that stays silent says so by itself: once, until it may ring again.
 */
export async function tellOfSilence(): Promise<void> {
  const isSameMember = rememberMember();
  const { data = [] } = await readReminders();
  const isAwaited = data.some(({ end_date }) => !hasEnded(end_date));
  if (!isAwaited || !(await whenFree(isSameMember))) return;
  if (!storage.getBoolean(TOLD)) storage.set(TOLD, !(await askToRing('medicinesAreSilent')));
  else if (await permissions.ask('alarms', 'drugReminders')) storage.delete(TOLD);
}
