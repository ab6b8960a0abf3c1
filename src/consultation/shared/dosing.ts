import { asWritten, hasArabic } from '#/consultation/records/wording';
import { frequencyText } from '#/consultation/shared/frequencyText';
import type { PrescribedDrug } from '#/core/records/consultations';
import { counted, type Noun } from '#/core/text/counted';
import { daysText } from '#/core/text/daysText';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';

/** The units that are counted. Others stand as they are beside any number. */
const nouns: Record<string, Noun | undefined> = {
  tablets: 'tabletsCounted',
  capsule: 'capsulesCounted',
  capsules: 'capsulesCounted',
  puffs: 'puffsCounted',
};

/** How a drug is taken, a text for each line or part of one. Nothing without a dose and a frequency. */
export function dosingOf(drug: PrescribedDrug) {
  const { dosage, frequency, duration, route_of_administration: route, special_instructions } = drug;
  if (!dosage && !frequency) return undefined;
  return {
    dose: doseLine(drug),
    duration: duration ? `${t('duration')}: ${daysText(duration)}` : undefined,
    route: route ? `${t('how_to_use')}: ${t(route)}` : undefined,
    instructions: special_instructions ? asWritten(`(${special_instructions})`) : undefined,
  };
}

function doseLine({ dosage, unit_of_dose, frequency, relation_with_food }: PrescribedDrug): string {
  const amount = String(dosage ?? '');
  const noun = nouns[unit_of_dose ?? ''];
  const quantity = noun && amount ? counted(noun, amount) : joined([amount, t(unit_of_dose ?? '')]);
  const rest = [frequencyText(frequency ?? ''), relation_with_food ?? ''];
  const plain = doseText(quantity, ...rest);
  if (!isRTL() && !hasArabic(plain)) return plain;

  // Among Arabic letters "1-2" turns into "2-1", and a number joins whichever Latin word is next to it.
  const parts = [quantity.replace(amount, apart), ...rest];
  return (isRTL() ? '\u200F' : '\u200E') + doseText(...parts.map(apart));
}

const joined = (parts: string[]) => parts.filter(Boolean).join(' ');

/** Laid out by itself, in the direction of its own letters, whatever stands beside it. */
const apart = (text: string) => text && `${hasArabic(text) ? '\u2067' : '\u2066'}${text}\u2069`;
