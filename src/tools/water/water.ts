import { convertToEnglishNum } from '#/core/utils/numbers';
import type { Entry } from '../QVSliderField';

export const WEIGHT = { min: 2, max: 200 };

/** What each level of activity adds to a day, in litres. */
export const activityLevels = [
  { label: 'waterCalcActLazy', addition: 0 },
  { label: 'waterCalcActLow', addition: 0.36 },
  { label: 'waterCalcActNormal', addition: 0.71 },
  { label: 'waterCalcActHigh', addition: 1.07 },
  { label: 'waterCalcActExtreme', addition: 1.42 },
] as const;

const LITRES_A_KILOGRAM = 0.03;
const FULL_GLASS_LITRES = 9;

/** Litres a day, to two decimals. */
export function calculateWater(weight: number, addition: number): number {
  return Math.round((weight * LITRES_A_KILOGRAM + addition) * 100) / 100;
}

/** How high the water stands, from 0 to 1. Even a sip covers the bottom. */
export function waterLevel(litres: number): number {
  const share = litres / FULL_GLASS_LITRES;
  return share < 0.1 ? (share + 0.1) / 2 : share;
}

/** The whole kilograms that a text begins with. */
export function readWeight(typed: string): Entry {
  const value = Number.parseInt(convertToEnglishNum(typed), 10);
  if (Number.isNaN(value)) return { text: '', value: 0 };
  return value > WEIGHT.max ? { text: String(WEIGHT.max), value: WEIGHT.max } : { text: typed, value };
}
