import { Constants } from '#/core/settings/constants';
import { isSameId } from '#/core/utils/ids';
import { otherName } from '#/phr/shared/shortName';

/** The name of whom a reminder is for, as this phone has read it last. The member's own has none. */
export function whoseReminder(reminderId: unknown): string | undefined {
  const known = Constants.store?.getState().phrData.reminders?.all;
  return otherName(known?.find((one) => isSameId(one.qvo_drug_reminder_id, String(reminderId)))?.phr_id);
}
