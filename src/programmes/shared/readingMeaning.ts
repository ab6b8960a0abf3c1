import { lowSystolic } from '#/core/settings/medicalFigures';
import { type TextKey, t, textFor } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { useByNow } from '#/ui/hooks/useToday';
import type { IconName } from '#/ui/icons/registry';
import {
  adviceNow,
  isChildsPressure,
  isLowSugar,
  limitsWithoutDiabetes,
  type Measured,
  sugarLimits,
  sugarUnit,
} from './readingAdvice';

/** Without a colour, the value has that of any text. */
type Meaning = { text: string; color?: string; icon?: IconName };

const GREEN = '#1E7D32';
const RED = '#D92020';

const fine = { color: GREEN, icon: 'done' } as const;
const high = { color: RED, icon: 'ic_arrow_up' } as const;
const low = { color: RED, icon: 'ic_arrow_down' } as const;
/** Nobody has said whether it is too high or too low. */
const unsound = { color: RED, icon: 'ic_alert_warning' } as const;

/** How the servers name that condition. */
const FASTING = /^(fasting|صائم)/i;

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
export function readingMeaning(reading: Measured, isLatest = false): Meaning {
  const advice = adviceNow(reading, isLatest);
  if (advice) return { text: t(advice), ...unsound };
  const condition = reading.conditionTag?.tag_name;
  const underCondition = (text: string) => (condition && text ? `${condition}: ${text.toLowerCase()}` : text);
  // The servers say "warning" of what is far too low, and of what is far too high.
  if (isLowSugar(reading)) return { text: underCondition(t('lessThanReadingTracker')), ...low };
  const message = reading.readingMessage;
  const known = meanings.get(message?.toLowerCase() ?? '');
  const limits = sugarLimits(reading);
  const value = Number(reading.result);
  if (limits && value >= limits.fasting) {
    if (value >= limits.afterMeal || FASTING.test(condition ?? ''))
      return { text: underCondition(t('highSugarInPregnancy')), ...high };
    // Nobody knows how long ago the meal was.
    if (!message || known?.color === GREEN) {
      const { fasting, afterMeal, twoHoursAfter } = limits;
      return { text: underCondition(t('sugarLimitsInPregnancy', fasting, afterMeal, twoHoursAfter)) };
    }
  }
  const usual = condition && known?.color === GREEN ? limitsWithoutDiabetes(reading) : undefined;
  if (usual && value >= (FASTING.test(condition ?? '') ? usual.fasting : usual.afterMeal))
    return { text: underCondition(t('onTargetWithDiabetes', usual.fasting, usual.afterMeal)) };
  // What is high for an adult is so for a child. Anything else may be high or normal.
  if (isChildsPressure(reading) && known?.icon !== high.icon) return { text: t('childsPressure') };
  // The upper value is none to leave out a tablet for, which the bare word is to many.
  if (message?.toLowerCase() === 'hypotensive' && Number.parseInt(reading.result, 10) >= lowSystolic())
    return { text: t('pressureOnLowSide') };
  // Of a sugar that nobody knows to be from before or after a meal, the servers may call normal what is too high.
  const isUnsure = sugarUnit(reading.unit) && !condition && known?.color === GREEN;
  if (!message || isUnsure) return { text: '' };
  if (message === 'elevated') {
    if (!reading.result.includes('/')) return { text: underCondition(t('elevated')), ...high };
    // Nobody needs another pill for it.
    return { text: t('slightlyAboveIdeal'), color: themeValue('$yellow1') };
  }

  const text = known ? t(known.key ?? message) : textFor(message);
  const { color, icon } = known ?? unsound;
  return { text: underCondition(text), color, icon };
}

/** The same of the latest one: who has taken sugar an hour ago must not read that they should. */
export const useLatestMeaning = (reading: Measured): Meaning => useByNow(() => readingMeaning(reading, true));
