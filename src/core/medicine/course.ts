import type { PrescribedDrug } from '#/core/records/consultations';
import type { DrugReminder } from '#/core/records/reminders';
import { asWritten, hasArabic } from '#/core/text/asWritten';
import { counted, type Noun } from '#/core/text/counted';
import { daysText } from '#/core/text/daysText';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { convertTo12, formatDate, isoDay } from '#/core/time/dates';
import { today } from '#/core/time/days';
import { isRTL } from '#/platform/language';
import type { Schedule } from './doses';
import { frequencyText } from './frequency';

export type Course = Schedule<{ time?: string; quantity: string }>;

export const courseOfReminder = (reminder: Partial<DrugReminder>) => ({
  doses: reminder.drugReminderTimes ?? [],
  frequency: reminder.frequency,
  nextDay: reminder.next_reminder,
  lastDay: reminder.end_date,
});

export const hasEnded = (lastDay?: string | null): boolean =>
  Boolean(lastDay) && isoDay(lastDay) < isoDay(today());

/** Two tablets once a week are not to be taken for "twice weekly". One may stand for 10 ml, which the servers don't know. */
function quantityText(quantity: string): string {
  if (Number(quantity) === 1) return t('phrDrugs_one_time');
  return quantity && t('doseQuantity', amountText(quantity));
}

/** The course of a reminder in words. Each part is empty where nothing is known of it. */
export function sayCourse(course: Course) {
  const { doses, frequency, lastDay } = course;
  return {
    doses: doses.map(({ time, quantity }) => ({
      time: time ? convertTo12(time, true) : '',
      text: inOrder([quantityText(quantity), frequencyText(frequency)]),
    })),
    end: lastDay && hasEnded(lastDay) ? t('courseEnded', formatDate(lastDay, 'D MMMM YYYY')) : '',
  };
}

/** A medicine as its doctor has prescribed it. Each part is empty where the doctor says nothing of it. */
export function sayPrescription(drug: PrescribedDrug) {
  const { dosage, unit_of_dose: unit, duration } = drug;
  const { route_of_administration: route, special_instructions: instructions } = drug;
  const amount = dosage ? amountText([dosage, unit].filter(Boolean).join(' ')) : '';
  return {
    dose: inOrder([amount, frequencyText(drug.frequency), drug.relation_with_food ?? '']),
    duration: duration ? `${t('duration')}: ${daysText(duration)}` : '',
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
function amountText(quantity: string): string {
  const [, amount = quantity, unit = ''] = /^(.+?) (\D+)$/.exec(quantity) ?? [];
  const noun = nouns[unit];
  return noun ? counted(noun, amount) : `${amount} ${unit && t(unit)}`.trim();
}

/** "1-2", "1 1/2", ".5". A plain number keeps its order by itself. */
const AMOUNT = /(?:(?<!\S)\.(?=\d)|[\d¼-¾][\d.¼-¾]*[ /–-])[\d.¼-¾ /–-]*[\d¼-¾]/g;

/** Among Arabic letters "1-2" turns into "2-1", and a number joins whichever Latin word is next to it. */
function inOrder(parts: string[]): string {
  const plain = doseText(...parts);
  if (!plain || (!isRTL() && !hasArabic(plain))) return plain;
  const apart = (text: string) => text && `${hasArabic(text) ? '\u2067' : '\u2066'}${text}\u2069`;
  const amount = (found: string) => apart(found.replace(/^\./, '0.'));
  const mark = isRTL() ? '\u200F' : '\u200E';
  return mark + doseText(...parts.map((part) => apart(part.replace(AMOUNT, amount)))) + mark;
}
