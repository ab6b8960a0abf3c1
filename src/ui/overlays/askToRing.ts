import { useEffect } from 'react';
import { atLogout } from '#/core/session/atLogout';
import { Constants } from '#/core/settings/constants';
import { type TextKey, t } from '#/core/text/translate';
import { device } from '#/platform/device';
import type { NoticeChannel } from '#/platform/notices';
import { permissions } from '#/platform/permissions';
import { push } from '#/platform/vendors/push';
import { tinyStore, useTinyStore } from '../hooks/tinyStore';
import { askForPermission } from './askFirst';
import { QVAlert } from './QVAlert';

/** What the member was told of a silent phone in this run. */
const told = tinyStore<readonly string[]>([]);
atLogout(() => told.set([]));

/** Android offers to silence each kind of notice by itself. */
function channelsOf(title: TextKey): NoticeChannel[] {
  if (title === 'medicinesAreSilent') return ['drugReminders'];
  return title === 'doctorIsNotHeard' ? ['messages', 'calls'] : ['messages'];
}

/**
 * For whoever has set an alarm or an appointment: asks the phone to ring for it, and tells whether it will. If not, the
 * member has been told.
 */
export async function askToRing(title: TextKey = 'alarmsAreSilent'): Promise<boolean> {
  const isEachHeard = await Promise.all(channelsOf(title).map(isHeard));
  if (isEachHeard.every(Boolean)) return true;
  if (await getsNoMessages()) QVAlert.show({ title: t('phoneGetsNoMessages'), body: t('useAlarmClock') });
  else askForPermission(title, 'PermissionSubTitleNotices');
  return false;
}

/**
 * All that rings comes by Google's services, which the newer phones of some makers lack. No setting helps there. Where they
 * are only being updated, the phone has its token already.
 */
export const getsNoMessages = async (): Promise<boolean> =>
  device.os === 'android' && Constants.noGoogleServices && !(await push.getToken());

/** Whether the phone rings for notices of this kind. */
export const isHeard = async (channel: NoticeChannel): Promise<boolean> =>
  !(await getsNoMessages()) && permissions.ask('alarms', channel);

const awaiting = (title: TextKey, awaited: number | string) => `${title} ${awaited}`;

/** Whether this phone stays silent about it, as the member was told. */
export const useIsSilentAbout = (title: TextKey, awaited: number | string = ''): boolean =>
  useTinyStore(told).includes(awaiting(title, awaited));

/** The same for something that is awaited. Who was told is told again only of another. */
export async function askToRingFor(title: TextKey, awaited: number | string): Promise<void> {
  const key = awaiting(title, awaited);
  if (!told.get().includes(key) && !(await askToRing(title))) told.set([...told.get(), key]);
}

/** The same on its screen. */
export function useAskToRing(title: TextKey = 'alarmsAreSilent', awaited: number | string = ''): void {
  useEffect(() => void askToRingFor(title, awaited), [title, awaited]);
}
