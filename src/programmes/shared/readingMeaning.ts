import type { TrackerReading } from '#/core/records/trackers';
import { type TextKey, t, textFor } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import type { IconName } from '#/ui/icons/registry';
import { adviceOfToday } from './readingAdvice';

/** Without a colour, the value has that of any text. */
type Meaning = { text: string; color?: string; icon?: IconName };

const GREEN = '#1E7D32';
const RED = '#D92020';

const fine = { color: GREEN, icon: 'done' } as const;
const high = { color: RED, icon: 'ic_arrow_up' } as const;
const low = { color: RED, icon: 'ic_arrow_down' } as const;
/** Nobody has said whether it is too high or too low. */
const unsound = { color: RED, icon: 'ic_alert_warning' } as const;

/** By the server's words for a value, in small letters. Without a key, the word itself is one. */
const meanings = new Map<string, { key?: TextKey; color?: string; icon?: IconName }>([
  ['normal', { key: 'normalReadingTracker', ...fine }],
  ['controlled', { key: 'normalReadingTracker', ...fine }],
  ['up normal', { key: 'abnormalReadingTracker', ...high }],
  ['more than', { key: 'moreThanReadingTracker', ...high }],
  ['below normal', { key: 'belowNormalReadingTracker', ...low }],
  ['less than', { key: 'lessThanReadingTracker', ...low }],
  ['high bp - stage 1', high],
  ['high bp - stage 2', high],
  ['hypertensive - crisis', high],
  ['hypotensive', low],
  ['positive', {}],
  ['negative', {}],
]);

/** What a reading means, wherever it stands. A blood sugar is judged by when it was taken, so that is said with it. */
export function readingMeaning(reading: TrackerReading): Meaning {
  const advice = adviceOfToday(reading);
  if (advice) return { text: t(advice), ...unsound };
  const message = reading.readingMessage;
  if (!message) return { text: '' };
  // Nobody needs another pill for it.
  if (message === 'elevated') return { text: t('slightlyAboveIdeal'), color: themeValue('$yellow1') };

  const known = meanings.get(message.toLowerCase());
  const text = known ? t(known.key ?? message) : textFor(message);
  const { color, icon } = known ?? unsound;
  const condition = reading.conditionTag?.tag_name;
  return { text: condition && text ? `${condition}: ${text.toLowerCase()}` : text, color, icon };
}
