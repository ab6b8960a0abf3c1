import { courseOfReminder, dosesText, sayCourse } from '#/core/medicine/course';
import { medicineName } from '#/core/medicine/medicineName';
import type { DrugReminder } from '#/core/records/reminders';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { takerName, withOwner } from '#/phr/shared/shortName';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';

/** What it rings for, and for whom. */
export const alarmName = (alarm: DrugReminder): string =>
  doseText(takerName(alarm.phr_id), medicineName(alarm));

/**
 * An alarm before it goes, or after it was set. Whoever has typed 200 units for 20, has set it for somebody else, means
 * that of another weekday, or has named no end, notices it here.
 */
export function sayAlarm(alarm: DrugReminder, name = medicineName(alarm)): string {
  const course = courseOfReminder(alarm);
  const end = sayCourse(course).end || t('drugsAdd_forever_drug');
  const lines = [withOwner(leftToRight(name), alarm.phr_id), dosesText(course), end];
  return inReadingOrder(lines.filter(Boolean).join('\n'));
}
