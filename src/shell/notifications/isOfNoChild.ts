import type { StoredNotification } from '#/core/records/notifications';
import { currentMember } from '#/core/session/currentMember';
import { personOf } from '#/core/session/family';
import { hasLostLast, hasNoBaby } from '#/pregnancy/shared/isPregnant';
import { isValue } from './notificationPayload';
import { targetOf } from './storedNotification';

const OF_PREGNANCY = ['baby_size', 'week_advice'];
const OF_BIRTH = ['pregnancyCalculator', 'addNewChild'];
const OF_CHILD = ['phrAgeChangeNotification', 'vaccine_notification', 'lactationReminder'];

/** Who has lost a child, or taken one out of the family, reads no more of it. */
export function isOfNoChild(kind = '', phrId?: unknown): boolean {
  if (OF_PREGNANCY.includes(kind)) return hasLostLast();
  if (OF_BIRTH.includes(kind)) return hasNoBaby();
  return OF_CHILD.includes(kind) && isValue(phrId) && Boolean(currentMember()?.phrs) && !personOf(phrId);
}

/** The same for one that the service has kept from before. */
export const isKeptOfNoChild = (item: StoredNotification): boolean =>
  isOfNoChild(targetOf(item).kind, phrOf(item));

export const phrOf = ({ phr_id, data }: StoredNotification) => phr_id ?? data?.phr_id;
