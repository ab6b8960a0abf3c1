import type { TrackerReading } from '#/core/records/trackers';
import { type TextKey, t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { classText } from '#/programmes/shared/readingStatus';

/** Without a colour, the value has that of any text. */
export type Status = { text: string; color?: string };

const GREEN = '#2FB146';
const RED = '#D92020';

const statuses = new Map<unknown, { key?: TextKey; color?: string }>([
  ['normal', { key: 'normalReadingTracker', color: GREEN }],
  ['controlled', { key: 'normalReadingTracker', color: GREEN }],
  ['up normal', { key: 'abnormalReadingTracker', color: RED }],
  ['below normal', { key: 'belowNormalReadingTracker', color: RED }],
  ['warning', { key: 'warning', color: RED }],
  ['high bp - stage 2', { color: RED }],
  ['hypotensive', { color: RED }],
  ['uncontrolled', { color: RED }],
  ['less than', { key: 'lessThanReadingTracker' }],
  ['more than', { key: 'moreThanReadingTracker' }],
  ['positive', { key: 'positiveReadingTracker' }],
  ['negative', { key: 'negativeReadingTracker' }],
]);

export function latestStatus({ readingMessage }: TrackerReading): Status {
  const { key, color } = statuses.get(readingMessage) ?? {};
  return { text: key ? t(key) : '', color };
}

export function pressureStatus(reading: TrackerReading): Status {
  const message = reading.readingMessage ?? '';
  const text = classText(reading);
  if (['normal', 'controlled'].includes(message)) return { text, color: GREEN };
  return { text, color: ['elevated', 'مرتفع'].includes(message) ? themeValue('$yellow1') : RED };
}
