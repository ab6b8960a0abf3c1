import { type Course, dosesText, sayCourse } from '#/core/medicine/course';
import type { PhrId } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { withOwner } from '#/phr/shared/shortName';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';

/**
 * An alarm before it goes, or after it was set. Whoever has typed 200 units for 20, has set it for somebody else, means
 * that of another weekday, or has named no end, notices it here.
 */
export function sayAlarm(name: string, course: Course, phrId?: PhrId): string {
  const end = sayCourse(course).end || t('drugsAdd_forever_drug');
  const lines = [withOwner(leftToRight(name), phrId), dosesText(course), end];
  return inReadingOrder(lines.filter(Boolean).join('\n'));
}
