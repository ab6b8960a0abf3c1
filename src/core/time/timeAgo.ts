import dayjs from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import type { Moment } from '#/core/records/moments';
import { arabicForm } from '#/core/text/counted';
import { languageCode } from '#/platform/language';
import { localMoment } from './moments';

dayjs.extend(relativeTime);

/** The forms are those that `arabicForm` chooses from. The library's own texts know two. */
function unit(key: string, one: string, two: string, few: string, many: string) {
  const forms = [one, two, few, many, one] as const;
  const counted = (count: number) => (count === 2 ? two : `${count} ${forms[arabicForm(count)]}`);
  return { [key]: one, [key + key]: counted };
}

const arabic = {
  ...dayjs.Ls.en,
  name: 'ar-ago',
  relativeTime: {
    past: 'منذ %s',
    future: 'بعد %s',
    s: 'لحظات',
    ...unit('m', 'دقيقة', 'دقيقتين', 'دقائق', 'دقيقة'),
    ...unit('h', 'ساعة', 'ساعتين', 'ساعات', 'ساعة'),
    ...unit('d', 'يوم', 'يومين', 'أيام', 'يوماً'),
    ...unit('M', 'شهر', 'شهرين', 'أشهر', 'شهراً'),
    ...unit('y', 'سنة', 'سنتين', 'سنوات', 'سنة'),
  },
};
dayjs.locale(arabic as typeof dayjs.Ls.en, undefined, true);

/** How long ago a moment was: "3 hours ago". Many phones' clocks are slow, and nothing was written in ten minutes' time. */
export function timeAgo(moment: Moment | number): string {
  const time = localMoment(moment);
  if (!time.isValid()) return '';
  const past = time.isAfter() ? dayjs() : time;
  return past.locale(languageCode() === 'ar' ? arabic.name : 'en').fromNow();
}
