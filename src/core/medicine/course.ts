import dayjs from 'dayjs';

import type { Consultation, PrescribedDrug } from '#/core/records/consultations';
import type { DrugReminder } from '#/core/records/reminders';
import { asWritten, hasArabic } from '#/core/text/asWritten';
import { counted, type Noun } from '#/core/text/counted';
import { daysText } from '#/core/text/daysText';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { convertTo12, formatDate, isoDay, weekdayName } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';
import { isRTL } from '#/platform/language';
import { dosesOf, type Schedule } from './doses';
import { frequencyText } from './frequency';

/** How a medicine is taken, whoever has said so. A bare quantity is of pieces, others name their unit: "10 ml". */
export type Course = Schedule<{ time?: string; quantity: string }> & {
  food?: string;
  /** How many days it lasts. */
  duration?: number;
  route?: string;
  instructions?: string;
};

export const courseOfReminder = (reminder: Partial<DrugReminder>) => ({
  doses: reminder.drugReminderTimes ?? [],
  frequency: reminder.frequency,
  nextDay: reminder.next_reminder,
  lastDay: reminder.end_date,
});

export function courseOfPrescription(
  drug: PrescribedDrug,
  { recommended_at, date_added }: Partial<Consultation>,
): Course {
  const duration = Number(drug.duration) || undefined;
  // Nobody knows at which hour it is taken. Its first dose may fall on the next day.
  const lastDay = isoDay(localMoment(recommended_at ?? date_added).add(duration ?? 0, 'day'));
  return {
    doses: [{ quantity: prescribedQuantity(drug) }],
    frequency: drug.frequency ?? undefined,
    food: drug.relation_with_food,
    lastDay: duration && hasEnded(lastDay) ? lastDay : undefined,
    duration,
    route: drug.route_of_administration,
    instructions: drug.special_instructions,
  };
}

/** As a reminder keeps it: "10 ml". */
export const prescribedQuantity = ({ dosage, unit_of_dose }: PrescribedDrug): string =>
  dosage ? [dosage, unit_of_dose].filter(Boolean).join(' ') : '';

export const hasEnded = (lastDay?: string | null): boolean =>
  Boolean(lastDay) && isoDay(lastDay) < isoDay(today());

/** A course in words. Each part is empty where nothing is known of it. */
export function sayCourse(course: Course) {
  const { doses, food, lastDay, duration, route, instructions } = course;
  return {
    doses: doses.map(({ time, quantity }) => ({
      time: time ? convertTo12(time, true) : '',
      text: inOrder([
        // Of one dose, so that two tablets once a week are not taken for "twice weekly".
        quantity && t('doseQuantity', amountText(quantity)),
        daysOf(course),
        food ?? '',
      ]),
    })),
    end: doseText(
      duration !== undefined && `${t('duration')}: ${daysText(duration)}`,
      lastDay && t(hasEnded(lastDay) ? 'courseEnded' : 'courseUntil', formatDate(lastDay, 'D MMMM YYYY')),
    ),
    route: route ? `${t('how_to_use')}: ${t(route)}` : '',
    instructions: instructions ? asWritten(`(${instructions})`) : '',
  };
}

/** The units that are counted. Others stand as they are beside any number. */
const nouns: Record<string, Noun | undefined> = {
  tablets: 'tabletsCounted',
  capsule: 'capsulesCounted',
  capsules: 'capsulesCounted',
  puffs: 'puffsCounted',
  drops: 'dropsCounted',
  units: 'unitsCounted',
  injections: 'injectionsCounted',
  ampoules: 'ampoulesCounted',
  suppositories: 'suppositoriesCounted',
  sachets: 'sachetsCounted',
  patches: 'patchesCounted',
};

/** A number without a unit counts pieces, whatever they are. */
export const isPiece = (unit = ''): boolean => !unit || unit in nouns;

/** "10 ml", with the unit in the app's language. */
export function amountText(quantity: string): string {
  const [, amount = quantity, unit = ''] = /^(.+?) (\D+)$/.exec(quantity) ?? [];
  const noun = nouns[unit];
  return noun ? counted(noun, amount) : `${amount} ${unit && t(unit)}`.trim();
}

/** A medicine that is not for every day names its next one. */
function daysOf(course: Course): string {
  const { frequency, nextDay } = course;
  const often = frequencyText(frequency);
  const next = nextDay && frequency !== 'daily' && dosesOf(course, dayjs())[0];
  if (!next) return often;
  if (frequency === 'weekly') return t('weeklyOn', often, weekdayName(next.at));
  return t('nextDoseOn', often, formatDate(next.at, 'D MMMM'));
}

/** "1-2", "1 1/2", ".5". */
const AMOUNT = /\.?[\d¼-¾](?:[\d.¼-¾ /–-]*[\d¼-¾])?/g;

/** Among Arabic letters "1-2" turns into "2-1", and a number joins whichever Latin word is next to it. */
function inOrder(parts: string[]): string {
  const plain = doseText(...parts);
  if (!plain || (!isRTL() && !hasArabic(plain))) return plain;
  const apart = (text: string) => text && `${hasArabic(text) ? '\u2067' : '\u2066'}${text}\u2069`;
  const amount = (found: string) => apart(found.replace(/^\./, '0.'));
  const mark = isRTL() ? '\u200F' : '\u200E';
  return mark + doseText(...parts.map((part) => apart(part.replace(AMOUNT, amount)))) + mark;
}
