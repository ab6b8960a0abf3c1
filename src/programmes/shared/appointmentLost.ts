import type { TwUser } from '#/core/records/programmes';
import { t } from '#/core/text/translate';
import { appointmentTime } from '../appointments/appointmentTime';

/** Which call of the programme's doctor goes with whoever leaves the programme, or the family. */
export function appointmentLost(twUser?: TwUser | null): string | undefined {
  const refill = twUser?.nextTwUserRefill;
  if (!refill?.tw_user_refill_id) return undefined;
  const { day, time } = appointmentTime(refill.refill_date);
  return t('leavingCancelsAppointment', day, time);
}
