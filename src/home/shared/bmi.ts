import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';

const classes = [
  { title: 'obesity', sentence: 'obesitySentence', color: '$red4' },
  { title: 'overweight', sentence: 'overweightSentence', color: '$yellow2' },
  { title: 'normalWeight', sentence: 'normalWeightSentence', color: '$primaryColor' },
  { title: 'underweight', sentence: 'underweightSentence', color: '$blue1' },
] as const;

/** Where one class ends and the next begins. Each limit belongs to the class below it. */
export const BMI_LIMITS = [18.5, 25, 30] as const;
const END_OF_SCALE = 35;
/** Keeps the marker on the bar. */
const BACK_FROM_END = 7;

export const BMIKeyTitle = (): string[] => classes.map(({ title }) => t(title));
export const BMINoteText = (): string[] => classes.map(({ sentence }) => t(sentence));
export const BMIColors = (): string[] => classes.map(({ color }) => themeValue(color));

/** With one decimal, of centimetres and kilograms. */
export const bmiOf = (height: number, weight: number): number =>
  Math.round((weight / height / height) * 100_000) / 10;

/** The place in the three tables: 0 is obese, 3 underweight. */
export const bmiClass = (bmi: number): number => BMI_LIMITS.filter((limit) => bmi <= limit).length;

/** How far the marker stands from the underweight end of a scale whose four bands have this width. */
export function spotIndicator(bmi: number, bandWidth: number): number {
  if (bmi >= END_OF_SCALE) return 4 * bandWidth - BACK_FROM_END;
  const band = BMI_LIMITS.length - bmiClass(bmi);
  const from = BMI_LIMITS[band - 1] ?? 0;
  const to = BMI_LIMITS[band] ?? END_OF_SCALE;
  return (band + (bmi - from) / (to - from)) * bandWidth;
}
