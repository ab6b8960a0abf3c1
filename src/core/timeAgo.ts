import 'dayjs/locale/ar-kw';

import dayjs from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import utc from 'dayjs/plugin/utc';

import { languageCode } from '#/platform/language';

dayjs.extend(relativeTime);
dayjs.extend(utc);

/** How long ago a moment of the server was ("2024-05-01 10:30:00", always UTC): "3 hours ago". */
export function timeAgo(moment: string): string {
  const time = dayjs.utc(moment);
  return time.isValid() ? time.locale(languageCode() === 'ar' ? 'ar-kw' : 'en').fromNow() : '';
}
